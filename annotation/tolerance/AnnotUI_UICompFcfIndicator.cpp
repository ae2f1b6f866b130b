/*
 * Offers the choices for one indicator of a feature control frame: its type, symbol, datum letter
 * and position. The factory makes the object and InitCreate then sets its flags, gets the builder
 * and creates the tree, in that order. A seed makes no builder of its own, while another new
 * indicator does. Later changes are reported to the owner through the result of update.
 */
#include "annotation/tolerance/AnnotUI_UICompFcfIndicator.h"

#include <span>

#include "common/builder_start.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/builder_collections.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompFcfIndicator" };

using Text = System::L10N::SourceTexts::Text;

// Keeps title and image together, so the two lists that Offer makes have the same length.
struct Item {
    Text title;
    const char* image;
};

constexpr Text typeTitle { "indicatorType_Title", "Type", "FCF Indicator Type" };
constexpr Text typeTip { "indicatorType_BalloonTooltipText", "Type of indicator", "Fcf Indicator Balloon Tool type" };
// The field is given no values, only a list, so the order has to suit the enum with which its
// value is compared, as in UpdateItemVisibility.
constexpr Item types[] {
    { { "indicatorTypeValues_enum1", "Intersection Plane", "Intersection Plane Indicator" }, "intersection_plane" },
    { { "indicatorTypeValues_enum2", "Orientation Plane", "Orientation Plane Indicator" }, "orientation_plane" },
    { { "indicatorTypeValues_enum3", "Collection Plane", "Collection Plane Indicator" }, "collection_plane" },
    { { "indicatorTypeValues_enum4", "Direction Feature", "Direction Feature Indicator" }, "direction_feature" },
};

constexpr Text symbolTitle { "symbol_Title", "Symbol", "FCF Indicator Characteristic" };
constexpr Item symbols[] {
    { { "symbolValues_enum1", "Parallel", "FCF Indicator Parallel" }, "parallelism" },
    { { "symbolValues_enum2", "Perpendicular", "FCF Indicator Perpendicular" }, "perpendicularity" },
    { { "symbolValues_enum3", "Angular", "FCF Indicator Angular" }, "angularity" },
    { { "symbolValues_enum4", "Including", "FCF Indicator Including" }, "symmetry" },
};

constexpr Text directionTitle { "direction_Title", "Indicator Position", "FCF Indicator Direction" };
constexpr Item directions[] {
    { { "directionValues_enum1", "After", "Indicator After Direction" }, "ui_pref_left_filled_arrow" },
    { { "directionValues_enum2", "Before", "Indicator Before Direction" }, "ui_pref_right_filled_arrow" },
};

// Splits the items into the two parallel lists that the field takes. The name of the image
// property is passed in because the types show their images in the balloon tooltip, the other
// choices as icons.
void Offer(UICOMP_enum& choice, const Text& title, std::span<const Item> items, const char* imageProperty)
{
    std::vector<UString> titles, images;
    for (const auto& [itemTitle, image] : items) {
        titles.push_back(Localize(itemTitle));
        images.emplace_back(image);
    }
    choice.set_title(Localize(title));
    choice.set_translated_titles(titles);
    UI::FW::SetStringsProperty(&choice, imageProperty, images);
}

}

// The parent serves only to hear the keys of the letter.
UICompFcfIndicator* UICompFcfIndicatorFactory::Create(bool isSeed, OM::MethodicObject* builder, UICOMP* parent)
{
    auto* indicator = OM::NewObject<UICompFcfIndicator>();
    indicator->InitCreate(isSeed, builder, parent);
    return indicator;
}

void UICompFcfIndicator::InitCreate(bool isSeed, OM::MethodicObject* builder, UICOMP* parent)
{
    // Both flags must be set before init, which reads the first to decide about a builder; the
    // label is later given both. The second comes from the argument, because after init a new
    // indicator has a builder too.
    m_isSeed = isSeed;
    m_isInEdit = builder != nullptr;
    init(builder);
    post_init();
    m_label->SetKeystrokeObserver(parent);
    UpdateItemVisibility();
}

void UICompFcfIndicator::init(OM::MethodicObject* builder)
{
    Base::init(OM::Cast<Annot::FcfIndicatorBuilder>(builder));
    // An indicator that was given a builder keeps it. A new one gets its own here, while a new
    // seed stays without.
    if (!ask_component() && !m_isSeed)
        set_component(StartBuilder(
            &JA::AnnotationManager::CreateFcfIndicatorBuilder, NULL_TAG, "Create FcfIndicatorBuilder failed"));
    create_tree(ask_component(), false);
}

void UICompFcfIndicator::set_default_configuration()
{
    Offer(*m_indicatorType, typeTitle, types, "BalloonTooltipImages");
    UI::FW::SetStringProperty(m_indicatorType, "BalloonTooltipText", Localize(typeTip));
    m_label->InitializeForFcfIndicator(m_isInEdit, m_isSeed);
    Offer(*m_symbol, symbolTitle, symbols, "Icons");
    Offer(*m_direction, directionTitle, directions, "Icons");
    UpdateItemVisibility();
}

const char* UICompFcfIndicator::AskBlockName()
{
    // The name holds for exactly this class; a derived class gets the one from the base class.
    return GetClassId() == ThisClassId ? "FeatureControlFrameIndicatorBuilder" : Base::AskBlockName();
}

OM::UpdateResult UICompFcfIndicator::update()
{
    if (m_indicatorType->HasChanged())
        UpdateItemVisibility();
    return OM::UpdateResult::tellOwner;
}

void UICompFcfIndicator::UpdateItemVisibility()
{
    // Only a direction feature has a position to choose; the three kinds of plane hide it.
    m_direction->set_visibility(m_indicatorType->ask_value() == Annot::directionFeature);
}

void UICompFcfIndicator::UpdateComponentFromBuilder()
{
    m_indicatorType->refresh_dialog();
    m_symbol->refresh_dialog();
    m_direction->refresh_dialog();
}

}
