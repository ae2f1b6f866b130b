#pragma once

#include <array>
#include <optional>

#include "host/pmi/attribute/attribute_builder.h"

namespace Quor {

// The rows of a coordinate note, in the order in which they are shown.
enum SMSP_ATT_coordinate_note_comp_type_e : int {
    SMSP_ATT_coordinate_x = 0,
    SMSP_ATT_coordinate_y = 1,
    SMSP_ATT_coordinate_z = 2,
    SMSP_ATT_coordinate_i = 3,  // I, J, K: the normal of the face on which the point lies
    SMSP_ATT_coordinate_j = 4,
    SMSP_ATT_coordinate_k = 5,
    SMSP_ATT_coordinate_label = 6,  // The note's identifier
    SMSP_ATT_coordinate_level = 7,  // Its revision
};

// Where a point lies in a coordinate system, with the normal of the face under it.
struct SMSP_ATT_measured_point_s {
    Math::Vector3 place;
    std::optional<Math::Vector3> normal;
};

// Shows where a point lies in a coordinate system, and follows both.
class SMSP_ATT_coord_note : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_coord_note, SMSP_ATT)
public:
    using Row = SMSP_ATT_coordinate_note_comp_type_e;

    static constexpr std::array rows { SMSP_ATT_coordinate_x, SMSP_ATT_coordinate_y, SMSP_ATT_coordinate_z,
        SMSP_ATT_coordinate_i, SMSP_ATT_coordinate_j, SMSP_ATT_coordinate_k, SMSP_ATT_coordinate_label,
        SMSP_ATT_coordinate_level };

    // The field of a row, given that of X. Among the fields, Level stands before Label.
    static constexpr SMSP::FieldType FieldOf(Row row, SMSP::FieldType ofX)
    {
        constexpr std::array distances { 0, 1, 2, 3, 4, 5, 7, 6 };
        return static_cast<SMSP::FieldType>(ofX + distances[row]);
    }

    bool AskInclude(Row row) const { return GetFields().Get<bool>(FieldOf(row, PMI_PMIATTR_include_x)); }
    Tag AskTrackingPoint() const { return GetFields().Get<Tag>(PMI_PMIATTR_tracking_point); }

    // Once there is a point, the part's absolute system unless the user chose another one.
    Tag AskTrackingCsys() const { return GetFields().Get<Tag>(PMI_PMIATTR_tracking_csys); }

    TEXT_lines_s AskLines() const override;
    bool HasLostReference() const override;
    void TakeContentOf(const PmiObject& source) override;
    void Recompute() override;

private:
    // What it goes on showing once its point or its system is gone.
    OM::Field<std::optional<SMSP_ATT_measured_point_s>> m_lastMeasured { this };
};

}

namespace Quor::PMI {

class CoordinateNoteBuilder : public PmiAttributeBuilder {
    OM_CLASS(CoordinateNoteBuilder, PmiAttributeBuilder)
public:
    CoordinateNoteBuilder();

    void SetTrackingPoint(Tag point);

private:
    const char* AskSystemClass() const override { return kz_coordinate_note_attribute; }

    template <SMSP_ATT_coord_note::Row row>
    void DeclareRow(const char* include, const char* prefix, const char* suffix);
};

}
