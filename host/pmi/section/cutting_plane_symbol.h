#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/style_builder.h"
#include "host/automation/interface_registry.h"
#include "host/geometry/outline.h"
#include "host/part/lengths.h"

namespace Quor::PMI {

// A rectangle in a section plane.
struct SectionBorder {
    Math::Matrix3 axes;
    Math::Point3 centre;
    Math::Point2 halfSize;

    // Counted round and round.
    Math::Point3 GetCorner(int index) const;
};

// The letters and arrows that mark where a section plane cuts the model. The arrows stand on corners of its border.
class PlanarCPS : public ANNOT_annotation, public Headless::IOutlined {
    OM_CLASS(PlanarCPS, ANNOT_annotation)
public:
    struct Arrows {
        int count = 2;
        int placement = 0;  // The corner of the first one
        bool pointAway = false;
        double length = Headless::ByWorkUnits(20, 0.8);
        double leastLength = 0;  // That of the head
    };

    PMI_type_t GetPmiType() const override { return PMI_TYPE_cutting_plane_symbol; }

    // The first arrow reaches from its anchor in the plane, along its direction, to its location.
    Math::Point3 GetArrowAnchor() const { return border->GetCorner(arrows->placement); }
    Math::Vector3 GetArrowDirection() const;
    Math::Point3 GetArrowLocation() const { return GetArrowAnchor() + GetArrowDirection() * arrows->length; }

    // The border and the arrows.
    std::vector<Headless::Shape> GetOutline() const override;

    // After a change of its values.
    void Redraw() { UpdateExtent(); }

    OM::Field<SectionBorder> border { this };
    OM::Field<Arrows> arrows { this };
    OM::Field<UString> letters { this };
    OM::Field<int> viewNameFormat { this };
    OM::Field<int> borderFont { this };
    OM::Field<int> borderColor { this };
    OM::Field<bool> isShaded { this };
    OM::Field<int> textPlane { this };
    OM::Field<ANN_GBL_all_annotation_prefs_t> style { this };

protected:
    void LayOut(Math::GrowingBox& box) override;
};

// The part of a section view's builder that keeps its symbol, which is in the model while the dialog is open.
class CuttingPlaneSymbolBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(CuttingPlaneSymbolBuilder, JAX_BASE_BUILDER)
public:
    enum NameFormat { userDefined, oneLetter, twoLetters };
    enum ArrowDirection { towardPlane, awayFromPlane };

    VALUE(bool, DisplayCuttingPlaneSymbol);
    VALUE(UString, CuttingPlaneSymbolText);
    VALUE(bool, UseTwoArrows);
    VALUE(int, ViewNameFormat);
    VALUE(int, Font);
    VALUE(int, Color);
    VALUE(bool, ShadedPlane);
    VALUE(int, TextPlaneRelativeToArrow);
    PART(Annot::StyleBuilder, Style);

    CuttingPlaneSymbolBuilder();

    // With the values of a symbol, or for none with the part's next free letter. The view is the section's, if there is
    // one.
    void Start(Tag part, PlanarCPS* symbol, Tag ownView);
    bool HadSymbol() const { return m_original != nullptr; }

    // None while there is none.
    PlanarCPS* GetSymbol() const { return m_symbol; }

    // Lays the symbol on a border, with all values; makes it when there is none.
    PlanarCPS* PlaceCPS(const SectionBorder& border);

    // Takes the symbol away; the values stay. One that was there before the builder is only hidden until it is deleted
    // for good, so that it comes back as the same object.
    void CondemnCPS();
    void DeleteCondemnedCPS();

    // 0 or one of the codes of datum letters. Letters that another symbol has are only worth a warning.
    int IsValidCPSName(const UString& letters) const;
    bool HasInvalidText() const;
    OM::Field<int> validationCode { this };

    // The view's name by the format: the given one, or one made of the letters.
    UString GetCPSName(const UString& viewName) const;
    bool NamesView() const { return m_DisplayCuttingPlaneSymbol && m_ViewNameFormat != userDefined; }

    // The symbol, if there is one, takes a value over.
    void UpdateCPSArrows();
    void UpdateCPSLineFont() { Write(&PlanarCPS::borderFont, GetFont()); }
    void UpdateCPSColor() { Write(&PlanarCPS::borderColor, GetColor()); }
    void UpdateTextPlaneRelativeToArrow() { Write(&PlanarCPS::textPlane, GetTextPlaneRelativeToArrow()); }
    void UpdateCPSShadedPlane() { Write(&PlanarCPS::isShaded, GetShadedPlane()); }
    void UpdateCPSLabel() { Write(&PlanarCPS::letters, GetCuttingPlaneSymbolText()); }
    void UpdateCPSStyle();

    int GetArrowDirection() const { return m_arrows->pointAway ? awayFromPlane : towardPlane; }
    void SetArrowDirection(int direction);

    // To the next corner.
    void AlternateCPSArrows();
    void ResetArrowPlacement() { m_arrows.Edit().placement = 0; }

    // The drag value is the length of the arrows. Anchor and location need a symbol.
    Math::Point3 GetArrowAnchorLocation() const { return m_symbol->GetArrowAnchor(); }
    void SetArrowDragLocation(const Math::Point3& location);
    double GetArrowDragValue() const { return m_arrows->length; }
    void SetArrowDragValue(double length);

private:
    template <class T> void Write(OM::Field<T> PlanarCPS::*field, const std::type_identity_t<T>& value)
    {
        if (PlanarCPS* symbol = m_symbol) {
            symbol->*field = value;
            symbol->Redraw();
        }
    }
    PlanarCPS* CreateSymbol() const;
    void ReadFrom(const PlanarCPS& symbol);
    std::set<UString> AskLettersOfOthers() const;
    void ProposeLetters(Tag ownView);

    OM::ReferenceField<PlanarCPS> m_symbol { this }, m_original { this };
    OM::Field<bool> m_wasHidden { this };
    OM::Field<PlanarCPS::Arrows> m_arrows { this };
};

struct CPSUtils {
    static constexpr int dottedStandard = 1;

    // All symbols follow the preference of this name.
    static int GetPlanarCPSStandard(Tag symbol);
};

}

namespace Quor::JA {

struct CuttingPlaneSymbolBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.CuttingPlaneSymbolBuilder";

    OPERATION(PMI::CuttingPlaneSymbolBuilder, AlternateCPSArrows);
    OPERATION(PMI::CuttingPlaneSymbolBuilder, SetArrowDragValue);
};

}
