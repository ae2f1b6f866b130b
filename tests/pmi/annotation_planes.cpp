/*
 * Checks that the lock of the annotation plane is kept separately by each part and ends with the
 * plane it names, and that a model view counts as a section view once it has a dynamic section.
 */
#include "host/drawing/sheets.h"
#include "host/geometry/dynamic_section.h"
#include "host/part/parts.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/section/section_view.h"

namespace Quor::PMI {

namespace {

TEST(PlaneLock, IsKeptByThePart)
{
    EXPECT_FALSE(GetRootOfPart(NULL_TAG));
    const Tag bracket = Headless::CreatePart("bracket");
    const Tag bolt = Headless::CreatePart("bolt");
    // Any object with a tag will do here, since the lock is only stored, read back and deleted.
    auto* plane = OM::NewObject<Root>();

    GetRootOfPart(bracket)->GetAnnotationPlaneData()->SetPlaneToLock(plane->GetTag());
    AnnotationPlaneData* data = GetRootOfPart(bracket)->GetAnnotationPlaneData();
    EXPECT_EQ(data->GetPlaneToLock(), plane->GetTag());
    EXPECT_TRUE(data->IsLockPlaneSpecified());
    EXPECT_FALSE(GetRootOfPart(bolt)->GetAnnotationPlaneData()->IsPlaneLocked());

    OM_delete_object(plane);
    EXPECT_FALSE(data->IsLockPlaneSpecified());
    // A section plane in use counts as a specified lock even though no locked plane is left.
    data->SetSectionPlaneInUse(true);
    EXPECT_TRUE(data->IsLockPlaneSpecified());
}

TEST(SectionView, IsAModelViewWithASection)
{
    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    EXPECT_FALSE(IsLightweightSectionView(view));
    const auto* section = Display::DynamicSection::Create(view, {}, { 0, 0, 5 });
    EXPECT_TRUE(IsLightweightSectionView(view));
    EXPECT_EQ(VIEW_ask_dynamic_section(view), section->GetTag());

    const Tag sheet = Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
    // The drawing view shows a view that has a section, but is not a model view itself.
    EXPECT_FALSE(IsLightweightSectionView(Drawing::AddMemberView(sheet, view, 1, {})));
}

}

}
