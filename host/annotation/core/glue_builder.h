#pragma once

#include <memory>
#include <vector>

#include "host/annotation/core/annotation_data.h"
#include "host/automation/builder_base.h"
#include "host/system/errors.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

constexpr int inputIsMissing = Error::Code<732201, "More input is needed for the annotation.">;
constexpr int objectIsForeign = Error::Code<1820029, "The dialog cannot work on this object.">;
constexpr int followsSource =
    Error::Code<1820050, "The annotation is linked to another part, and can only be changed there.">;
constexpr int lostAssociatedObject = Error::Code<1820049, "The annotation has lost an associated object.">;

class AssociatedObjectsBuilder;
class ForeshorteningSymbolBuilder;
class LeaderBuilder;
class OriginBuilder;
class StyleBuilder;

// Base of the builder of every annotation. A kind of annotation derives from it, declares its values and parts, and
// says what it makes from them; all of that reaches the annotation, and the next builder of it, without further code.
class GlueBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(GlueBuilder, JAX_BASE_BUILDER)
public:
    PART(OriginBuilder, Origin);
    PART(LeaderBuilder, Leader);
    PART(StyleBuilder, Style);
    PART(AssociatedObjectsBuilder, AssociatedObjects);        // Of PMI only
    PART(ForeshorteningSymbolBuilder, ForeshorteningSymbol);  // Of drawings only

    GlueBuilder();
    ~GlueBuilder() override;

    // Those that are there, the latest last, whichever parts they work in.
    static std::vector<GlueBuilder*> AskAll();

    GlueBuilderData GetGlueBuilderData() const;

    // Makes the preview. 0 while required input is missing; raises the code of an illegal value.
    Tag CreateObject(const GlueBuilderData& data);

    // Writes the record into an annotation, also one that the builder did not make. While a value is illegal, the
    // annotation keeps what it shows. May give it another class. Raises lostAssociatedObject while one stays lost.
    void EditObjectProtected(const GlueBuilderData& data, Tag annotation);

    // Keeps the preview as the result, or makes it.
    int Commit() override;

    // 0 none.
    Tag GetPreviewObjectTag() const { return m_preview; }
    void SetPreviewObjectTag(Tag annotation) { m_preview = annotation; }

    // A retained annotation may be edited freely.
    virtual bool AllowsRetainedEdit() const { return false; }

    // Objects at which the leaders point.
    std::vector<Tag> AskLeaderObjects() const;

    // The builder to which a part belongs; none for a free one.
    static const GlueBuilder* FindAbove(const JAX_BASE_BUILDER& part);

    // Behind CreateBuilder.
    static int Create(int classId, bool isPmi, Tag part, Tag edited, JAX_BASE_BUILDER** builder);

    // An annotation of drawings where a PMI is asked for, or the other way round.
    static bool IsForOther(Tag annotation, bool isPmi);

protected:
    bool IsPmi() const { return m_isPmi; }

    // The builder itself belongs to the part in which the user works. What it makes belongs to this one: that of the
    // edited annotation, also when others have deleted it.
    Tag GetPartOfAnnotation() const { return m_partOfAnnotation ? m_partOfAnnotation : ask_owning_part(); }

    // That of the edited annotation, too.
    const Math::Displacement& GetDisplacement() const { return m_displacement; }

    // Makes the parts that it has only for PMI, or only on drawings.
    virtual void AddParts() {}

    // Whether it can edit an annotation that a builder of another class has made. It then starts with the parts of the
    // same names.
    virtual bool CanTakeOver(const ANNOT_annotation&) const { return false; }

    // Adds the details of its kind to the record.
    virtual void CompleteData(GlueBuilderData&) const {}

    // Raises the code that keeps complete and legal values from giving a new annotation, or from changing one.
    virtual void Check(bool /*isNew*/) const {}

    // What the present values make: class, type and subtype. The record holds all but this and the size.
    virtual AnnotationKind AskKind(const GlueBuilderData& data) const = 0;

    // The records of text that the annotation shows.
    virtual std::vector<TEXT_lines_s> AskTexts() const { return {}; }

    // Width and height of the text box.
    virtual Math::Point2 AskSize() const = 0;

    // The builder holds what the edited annotation shows.
    virtual void StartEdit() {}

    // That is a copy which was linked from another part, and its source has gone since. For kinds that are made from
    // objects: from now on it is made from what its own part shows of them, if that shows them all.
    virtual void LeaveSource() {}
    bool GoOverToOwnPart();

    // Where the leaders join the text, for kinds that say so for all of them.
    virtual void JoinLeaders(LeaderList&) const {}

    // False while required input is missing.
    virtual bool IsComplete() const { return true; }

    // Makes a new annotation a PMI; base: one of its own.
    virtual void AddToPmi(ANNOT_annotation& annotation);

    // The annotation has taken the builder's values; what stands behind it may do the same.
    virtual void AfterWrite(ANNOT_annotation&) {}

private:
    bool IsLegal();
    ANNOT_annotation* Write(const GlueBuilderData& data, ANNOT_annotation* annotation);

    // A linked copy shows what its source does, and raises followsSource instead of a change.
    void CheckUnchanged(const GlueBuilderData& data, ANNOT_annotation& linkedCopy) const;

    void Start(Tag part, bool isPmi);
    void ReadFrom(ANNOT_annotation& annotation);

    OM::TagField m_preview { this };
    OM::Field<bool> m_isPmi { this };
    OM::TagField m_partOfAnnotation { this };
    OM::Field<Math::Displacement> m_displacement { this };
    OM::Field<std::shared_ptr<const GlueBuilderData>> m_linkedStart { this };  // Of the edited linked copy
};

// What creators of builder collections run: 0 and the builder, filled from the edited object or with defaults; a dead
// or foreign object gives objectIsForeign and none.
template <class Builder, bool isPmi = false> int CreateBuilder(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    return GlueBuilder::Create(OM::AskRegisteredClass<Builder>(), isPmi, part, edited, builder);
}

// The same for a builder that serves drawings and PMI, which have a dialog each: what one has made is foreign to the
// other.
template <class Builder, bool isPmi> int CreateBuilderOfDialog(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    return GlueBuilder::IsForOther(edited, isPmi) ? objectIsForeign
                                                  : CreateBuilder<Builder, isPmi>(part, edited, builder);
}

}
