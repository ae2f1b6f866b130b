#pragma once

#include <optional>

#include "host/annotation/core/annotation_preferences.h"
#include "host/automation/builder_base.h"

namespace Quor::AnnRender {

// 1 to 3 write the origin again.
enum UPDATE_reason_type_e {
    noReason = 0,
    parallelChanged = 1,
    panZoomChanged = 2,
    sizeChanged = 3,
};

}

namespace Quor::Annot {

class DisplayStyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DisplayStyleBuilder, JAX_BASE_BUILDER)
public:
    DisplayStyleBuilder();

    bool GetParallelToScreen() const { return m_parallelToScreen; }
    void SetParallelToScreen(bool on);

    // Fixed on the screen, only with the first flag.
    bool GetLockPanZoom() const { return m_lockPanZoom; }
    void SetLockPanZoom(bool on);

    // PMI annotations except dimensions.
    OM::Field<bool> parallelToScreenSupported { this };

    // What the origin has to follow; forgotten when it has been read.
    void SetUpdateReason(AnnRender::UPDATE_reason_type_e reason) { m_updateReason = reason; }
    AnnRender::UPDATE_reason_type_e TakeUpdateReason();

private:
    OM::Field<bool> m_parallelToScreen { this };
    OM::Field<bool> m_lockPanZoom { this };
    OM::Field<AnnRender::UPDATE_reason_type_e> m_updateReason { this };
};

// A family with settings that follow when its lengths are converted from those of a part in other units.
class IConvertedSettings {
public:
    virtual ~IConvertedSettings() = default;
    virtual void AfterConversion() = 0;
};

// All settings of an annotation, by family: its own values and those of its parts, each under a name of its own.
class StyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(StyleBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, LetteringFont);
    VALUE(double, LetteringAspect);
    VALUE(double, LetteringSpacing);
    VALUE(double, LetteringAngle);  // Degrees, also those that a flag or a stack lends the text
    VALUE(bool, LetteringItalic);
    VALUE(bool, LetteringBold);
    VALUE(bool, LetteringVertical);
    VALUE(double, ArrowLength);
    VALUE(double, DotSize);
    VALUE(double, ForeshorteningWidth);  // Of a break symbol
    PART(DisplayStyleBuilder, DisplayStyle);
    PART(OBJECT_LIST, Families);

    // Starts with the preferences.
    StyleBuilder();

    double GetLetteringSize() const { return m_letteringSize; }
    void SetLetteringSize(double size);

    // The angle of the text by itself. It is kept beside the present LetteringAngle, which is a lent one then, until
    // that gets another value.
    double GetOwnAngle() const;
    void SetOwnAngle(double angle);

    // The settings that only one family has are a builder class of that family, which starts with its defaults. The
    // constructor of the annotation's builder adds it.
    template <class Family> void AddFamily() { m_Families->Append(OM::NewObject<Family>()); }

    // None unless it was added.
    template <class Family> Family* GetFamily() const
    {
        for (int i = 0; i < m_Families->GetCount(); i++)
            if (auto* family = OM::Cast<Family>(m_Families->GetNth(i)))
                return family;
        return nullptr;
    }

    // The values of this builder and of its parts, and the one of a name.
    std::vector<BuilderProperty> GetSettings() const;
    BuilderProperty FindSetting(const char* name) const;

    // Those of an annotation, which has its own angle.
    ANN_GBL_all_annotation_prefs_t GetAnnotationPreferences() const;
    void SetAnnotationPreferences(const ANN_GBL_all_annotation_prefs_t& preferences);

    // Takes the settings that the annotation has too; anything else is ignored.
    void InheritSettingsFromObject(Tag annotation);

private:
    struct LentAngle {
        double lent, own;
    };

    OM::Field<double> m_letteringSize { this };
    OM::Field<std::optional<LentAngle>> m_lentAngle { this };
};

}
