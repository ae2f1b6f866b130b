#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/tolerance/datum_feature_builder.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"

namespace Quor::AnnotUI {

// The blocks that the drafting and the PMI dialog of datum feature symbols both have, and what both do with them.
struct DatumFeatureBlocks {
    UICompGlue& dialog;
    UICOMP_group &originGroup, &leaderGroup, &letterGroup, &inheritGroup, &styleGroup;
    UICOMP_string& letter;
    UICOMP_selection& inherit;

    void Configure(const char* originTitle, int visibleHelplines, const char* inheritTitle) const;
    void TakeCustomerDefaults() const;

    // Only a datum feature symbol can be inherited from.
    bool Refuses(const UIFW_git_client* client, Tag object) const;

    // When the user has just picked one; false otherwise.
    bool InheritFromPick() const;
};

}
