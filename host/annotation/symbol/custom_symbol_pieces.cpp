// The curves and notes from which an instance of a custom symbol is drawn.

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/passing_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/symbol/symbol_library.h"
#include "host/annotation/text/note_builder.h"
#include "host/annotation/text/text_size.h"
#include "host/display/view_dependency.h"
#include "host/interfaces/builder_collections.h"
#include "host/part/model_update.h"

namespace Quor::Annot {

using namespace Math;
using Headless::GeometricEntity;
using Headless::Shape;
using Headless::ShapeKind;

namespace {

// Repeated layouts leave the view list alone when its first view is already the wanted one.
// Otherwise the list is emptied first, and with a null view it stays empty.
void ShowOnlyIn(RM_displayable_entity& entity, Tag view)
{
    if (ES_VDG_ask_first_view(entity.GetTag()) == view)
        return;
    entity.views.SetCount(0);
    if (view)
        ES_VDG_make_dependent_in_view(entity.GetTag(), view);
}

// The result keeps the order of the array. The placing methods rely on this when they pair the
// i-th note or nested symbol with the i-th one of the definition.
template <class Kind, class Result = Kind>
std::vector<Result*> Select(const std::vector<RM_displayable_entity*>& pieces)
{
    std::vector<Result*> selected;
    for (RM_displayable_entity* piece : pieces)
        if (auto* ofKind = OM::Cast<Kind>(piece))
            selected.push_back(ofKind);
    return selected;
}

// A note of its own that looks like the piece.
void CopyAsPlainNote(const ANNOT_annotation& piece, const ANNOT_annotation& symbol)
{
    // PlaceNotes gives a note piece exactly one text, so the first is its whole content.
    const TEXT_lines_s text = piece.GetTexts().front();
    // This also holds for a text without a single line, so neither case leaves an empty note
    // behind.
    if (std::ranges::all_of(text, [](const UString& line) { return line.empty(); }))
        return;
    const auto& annotations = Unjournalled<JA::AnnotationManager>();
    const auto& create =
        symbol.IsMadeForPmi() ? annotations.CreatePmiNoteBuilder : annotations.CreateDraftingNoteBuilder;
    JAX_BASE_BUILDER* created = nullptr;
    if (const int code = create(symbol.GetOwningPart(), NULL_TAG, &created))
        ERROR_raise(code, "The note of the symbol was not made");

    const PassingBuilder<DraftingNoteBuilder> builder(static_cast<DraftingNoteBuilder*>(created));
    builder->GetText()->GetTextblock()->SetText(text);
    builder->GetStyle()->SetLetteringSize(piece.GetCharacterSize());
    builder->GetStyle()->SetLetteringAngle(piece.GetLettering().angle);
    if (const int code = builder->Commit())
        ERROR_raise(code, "The note of the symbol was not made");

    auto* note = static_cast<ANNOT_annotation*>(builder->AskObject());
    // Only the fields below are replaced, and the rest stays as the builder committed it. The
    // anchor has to be the middle centre, because PlaceNotes gives the origin of the piece in that
    // sense.
    GlueBuilderData data = note->GetData();
    data.origin = piece.GetOrigin();
    data.anchor = anchorMiddleCenter;
    data.view = ES_VDG_ask_first_view(symbol.GetTag());
    data.plane = symbol.GetPlane();
    data.planeMethod = symbol.GetData().planeMethod;
    note->SetData(data);
}

// Origins tied to the symbol are moved to the curve, so that they don't refer to a deleted object
// after a smash. Those of type originOffsetCharacter are passed over.
void HandAlignedAnnotations(Tag symbol, Tag curve)
{
    std::vector<Tag> annotations;
    AssociativityUtils::GetAnnotationsToObject(symbol, annotations);
    for (const Tag tag : annotations) {
        auto& annotation = *OM::TagToTypedPointer<ANNOT_annotation>(tag);
        OriginDefinition definition = annotation.GetOriginDefinition();
        if (definition.associatedObject != symbol || definition.type == originOffsetCharacter)
            continue;
        definition.associatedObject = curve;
        annotation.SetOriginDefinition(definition);
    }
}

}

// Takes a curve from the master's plane to the place of the instance; the z of its points is
// dropped. FindLayout makes x and y perpendicular and equally long, so one factor serves the
// radii: with an x of length 2, a radius of 3 becomes 6. That length must not be zero, as the rows
// of the matrix are divided by it.
Shape BaseUserSymbol::Layout::Place(Shape curve) const
{
    for (Point3* point : { &curve.start, &curve.end, &curve.centre })
        *point = Place(Point2 { point->x, point->y });
    for (Point3& point : curve.points)
        point = Place(Point2 { point.x, point.y });

    const double scale = Length(x);
    const auto turn = [&](int row) {
        return (x * Row(curve.matrix, row).x + y * Row(curve.matrix, row).y) * (1 / scale);
    };
    // The third row comes from the other two, so the matrix stays right-handed when a single flip
    // mirrors the symbol. The normal then turns round, and the curve runs about it in the mirrored
    // sense.
    curve.matrix = FromRows(turn(0), turn(1), Cross(turn(0), turn(1)));
    curve.radius *= scale;
    curve.secondRadius *= scale;
    return curve;
}

BaseUserSymbol::Layout BaseUserSymbol::FindLayout() const
{
    const SymbolValues& values = GetValues();
    const Tooling::LibraryMember& definition = *values.master.definition;
    const double size = values.GetFactor() * GetScale(), cosine = std::cos(GetAngle()), sine = std::sin(GetAngle());
    const Vector3 right = Row(GetOrientation(), 0) * size, up = Row(GetOrientation(), 1) * size;

    Layout layout { .definition = values.master.definition };
    // The flips act on the axes already turned, so they mirror the symbol along its own
    // directions. At 90 degrees x points along up and y against right; a horizontal flip then
    // makes x point down.
    layout.x = (right * cosine + up * sine) * (values.isFlippedHorizontally ? -1 : 1);
    layout.y = (up * cosine - right * sine) * (values.isFlippedVertically ? -1 : 1);
    const Point2 anchor = definition.GetAnchorPoint();
    // Chosen so that the master's anchor point falls on the origin. With origin (10, 10), anchor
    // (2, 1) and unit vectors of length 3 along the axes, zero is (4, 7), and placing (2, 1) gives
    // (10, 10) again.
    layout.zero = GetOrigin() - layout.x * anchor.x - layout.y * anchor.y;
    layout.view = ES_VDG_ask_first_view(GetTag());
    layout.layer = values.usesGeometryOfDefinition ? definition.layer : layer.Get();
    // The definition's size is a length of the library and needs the unit as well as the scale;
    // the instance's own size needs the scale alone. With scale 2 and unit 0.5, a definition size
    // of 4 stays 4, while an own size of 3 becomes 6.
    layout.letteringSize = values.usesAnnotationOfDefinition ? values.GetFactor() * definition.letteringSize
                                                             : values.scale * GetCharacterSize();
    layout.style = GetData().style;
    // The style is shared and constant, so the lent angle goes into a copy.
    if (GetLentAngle()) {
        ANN_GBL_all_annotation_prefs_t style = *layout.style;
        style.lettering.angle = *GetLentAngle();
        layout.style = ANN_GBL_share(std::move(style));
    }
    layout.texts = GetTexts();
    layout.isHidden = hidden || !IsJournalled();
    return layout;
}

// Does no more than the change asks for: nothing if the layout is the same and the pieces are
// complete, new places if the definition is still the same, and new pieces if it is another one or
// a piece is gone. Without details there is no master to lay out.
void BaseUserSymbol::LayOut(GrowingBox&)
{
    if (!GetDetails())
        return;
    const Layout layout = FindLayout();
    const Tooling::LibraryMember& definition = *layout.definition;
    // Empty slots don't count, so a lost piece leads to a new set. A definition with 5 curves, 2
    // notes and 1 nested symbol needs 8.
    const bool hasItsPieces = layout.definition == m_layout->definition
        && std::ranges::count_if(pieces.GetRange(), std::identity())
            == std::ssize(definition.curves) + std::ssize(definition.notes) + std::ssize(definition.nested);
    // The definition and the style are compared as pointers, so another object with the same
    // content counts as a change.
    if (hasItsPieces && layout == m_layout.Get())
        return;
    // Stored before the calls below, since they all read the definition and the places from it.
    m_layout = layout;
    if (!hasItsPieces)
        MakePieces();
    PlaceCurves();
    PlaceNotes();
    PlaceNestedSymbols();
}

// Creates bare pieces in the order curves, notes, nested symbols; shapes, places and texts come
// from the placing methods, which have to follow.
void BaseUserSymbol::MakePieces()
{
    pieces.SetCount(0);
    const auto add = [this](RM_displayable_entity* piece) {
        piece->SetOwningPart(GetOwningPart());
        pieces.Append(piece);
    };
    for (const Shape& shape : m_layout->definition->curves) {
        auto* curve = OM::NewObject<GeometricEntity>();
        curve->SetEntityType(EntityTypeOf(shape), 0);
        add(curve);
    }
    for (std::size_t i = 0; i < m_layout->definition->notes.size(); i++)
        add(OM::NewObject<BaseNote>());
    for (std::size_t i = 0; i < m_layout->definition->nested.size(); i++)
        add(OM::NewObject<BaseUserSymbol>());
}

void BaseUserSymbol::PlaceCurves()
{
    const Layout& layout = m_layout;
    const std::vector<RM_displayable_entity*> all = pieces.GetRange();
    for (std::size_t i = 0; i < layout.definition->curves.size(); i++) {
        // The cast is unchecked and holds because MakePieces appends the curves first.
        auto* curve = static_cast<GeometricEntity*>(all[i]);
        curve->hidden = layout.isHidden;
        curve->layer = layout.layer;
        ShowOnlyIn(*curve, layout.view);
        curve->SetShape(layout.Place(layout.definition->curves[i]));
        if (layout.isHidden)
            curve->extent = Headless::Extent();
    }
}

// Flips move the notes, which stay readable.
void BaseUserSymbol::PlaceNotes()
{
    const Layout& layout = m_layout;
    // The lettering size is set in this copy before the texts are measured with it, so that the
    // boxes fit what is drawn. The layout needs a text for every note of the definition, as both
    // are read with the same index.
    ANN_GBL_all_annotation_prefs_t style = *layout.style;
    style.lettering.size = layout.letteringSize;
    const std::vector<ANNOT_annotation*> notes = GetNotePieces();
    for (std::size_t i = 0; i < notes.size(); i++)
        PlacePiece(*notes[i],
            { .kind = { BaseNote::ThisClassId, RM_annotation, RM_note },
                .origin = layout.Place(layout.definition->notes[i].place),
                .anchor = anchorMiddleCenter,
                .size = MeasureText(layout.texts[i], style.lettering, GetOwningPart()),
                .texts = std::make_shared<const std::vector<TEXT_lines_s>>(1, layout.texts[i]),
                .style = ANN_GBL_share(style) });
}

// They are turned and flipped with the symbol, and show the notes of their masters.
void BaseUserSymbol::PlaceNestedSymbols()
{
    const std::vector<BaseUserSymbol*> instances = GetNestedSymbols();
    for (std::size_t i = 0; i < instances.size(); i++) {
        const Tooling::LibraryMember::Nested& nested = m_layout->definition->nested[i];
        const Tooling::LibraryMember& definition = *nested.definition;
        // The copy hands down the flips and preferences of this instance. The unit is kept for the
        // new master, and the scales multiply: a nested scale of 0.5 in an instance of scale 2
        // gives 1. The anchor is asked for further down, when the nested master is in place.
        auto values = std::make_shared<SymbolValues>(GetValues());
        values->master = MasterSymbol::Of(nested.definition, values->master.unit);
        values->scale *= nested.scale;
        auto texts = std::make_shared<std::vector<TEXT_lines_s>>();
        std::ranges::transform(definition.notes, std::back_inserter(*texts), &ANN_SYMBOL_option_text_s::GetShownText);

        // This is the instance's own layer and not that of the layout, because the nested symbol
        // chooses in its own FindLayout between it and the layer of its definition.
        instances[i]->layer = layer.Get();
        PlacePiece(*instances[i],
            { .kind = { ThisClassId, RM_annotation, RM_custom_symbol },
                .origin = m_layout->Place(nested.place),
                .anchor = values->GetAnchor(),
                .size = definition.GetSize(values->GetFactor()),
                .texts = texts,
                .style = m_layout->style,
                .details = values });
    }
}

// A view would give the piece its own axes.
void BaseUserSymbol::PlacePiece(ANNOT_annotation& piece, GlueBuilderData data) const
{
    data.view = m_layout->view;
    piece.hidden = m_layout->isHidden;
    piece.SetView(data.view);
    // Comes after SetView, so that the axes of the symbol replace those of the view.
    piece.SetOrientation(GetOrientation());
    piece.SetData(data);
}

std::vector<ANNOT_annotation*> BaseUserSymbol::GetNotePieces() const
{
    return Select<BaseNote, ANNOT_annotation>(pieces.GetRange());
}
std::vector<BaseUserSymbol*> BaseUserSymbol::GetNestedSymbols() const
{
    return Select<BaseUserSymbol>(pieces.GetRange());
}

// The order matters: leaders become lines and the pieces are left while the instance can still be
// read, then alignments move to a remaining curve, and the deletion comes last.
void BaseUserSymbol::Smash()
{
    UpdateExtent();
    for (int i = 0; i < GetNumLeaders(); i++)
        for (const auto& segment : GetLeaderRoute(i).segments) {
            auto* line = OM::TagToTypedPointer<GeometricEntity>(Headless::CreateLine({}, {}, GetOwningPart()));
            ShowOnlyIn(*line, m_layout->view);
            line->SetShape({ .kind = ShapeKind::Line, .start = segment.start, .end = segment.end });
        }
    // Collected before LeavePieces detaches them. Curves of nested symbols are not among them, so
    // without curves of its own the symbol hands no alignments over.
    const std::vector<GeometricEntity*> curves = Select<GeometricEntity>(pieces.GetRange());
    LeavePieces(*this);
    if (!curves.empty())
        HandAlignedAnnotations(GetTag(), curves.front()->GetTag());
    UPDATE_delete_objects_immediately({ GetTag() });
}

// The curves stay the same objects, with all that hangs on them.
void BaseUserSymbol::LeavePieces(const BaseUserSymbol& smashed)
{
    for (const ANNOT_annotation* note : GetNotePieces())
        CopyAsPlainNote(*note, smashed);
    // The outermost symbol is passed down unchanged, so that notes at every depth take their view,
    // plane and kind from it.
    for (BaseUserSymbol* nested : GetNestedSymbols())
        nested->LeavePieces(smashed);
    const std::vector<RM_displayable_entity*> all = pieces.GetRange();
    // Runs from the end, so that a gap closed by Detach can't shift the indices still to come.
    // Notes and nested symbols stay in the array.
    for (int i = static_cast<int>(all.size()) - 1; i >= 0; i--)
        if (OM::Cast<GeometricEntity>(all[i]))
            pieces.Detach(i);
}

}
