/*
 * Keeps the margins around excluded annotation in step between the dialog's fields, the builder
 * and the handles with their shared box. With a common margin the field is the source, and each
 * handle is given its value; with individual margins each handle has its own, and the builder is
 * filled from the handles. What goes into the builder passes SetMarginPercent, which checks the
 * range. RefreshMargins renews everything in a fixed order, with the builder before the handles,
 * because individual handles are made from what the builder holds.
 */
#include "annotation/hatch/AnnotUI_HatchDialog.h"
#include "host/interfaces/hatches_and_sheets.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"

namespace Quor::AnnotUI {

namespace {

constexpr double largestMargin = 100;

// Tells the user when it isn't.
bool IsMarginInRange(double margin)
{
    // Both limits belong to the range, widened by the rounding error so that a computed 100 isn't
    // refused for its last digit. With -1 the message asks for at least 0, with 101 for at most
    // 100.
    if (margin >= -Math::roundingError && margin <= largestMargin + Math::roundingError)
        return true;
    mtErrorDialog(nat110("Input Validation"),
        { nat110("Text Island Margin:"), nat110("The value entered is outside the allowed range."),
            margin < 0 ? nat110("Enter a value greater than or equal to 0.")
                       : nat110("Enter a value less than or equal to 100.") });
    return false;
}

}

void HatchDialog::ConfigureAnnotationBlock()
{
    // Text can be found automatically only if the boundary comes from a point in a region.
    // Selection by hand is hidden just when that is so and the toggle is on; with selected curves
    // it stays visible even if the toggle is still on.
    const bool findsText = m_boundary->GetSelectionType() == Annot::BoundaryBuilder::pointInRegion;
    m_automaticallyExcludeText->set_visibility(findsText);
    m_annotationToExclude->set_visibility(!findsText || !m_automaticallyExcludeText->ask_value());
    m_marginValue->set_visibility(!m_individualMargin->ask_value());
}

std::set<Tag> HatchDialog::GetExcludedAnnotations() const
{
    const std::vector<Tag> selected = m_annotationToExclude->flatten();
    // A set, because annotation that was selected and also found in the region must get one
    // handle, not two.
    std::set<Tag> excluded(selected.begin(), selected.end());
    if (m_automaticallyExcludeText->ask_value())
        std::ranges::copy(m_boundary->GetAnnotationTags(), std::inserter(excluded, excluded.end()));
    return excluded;
}

// Margins in the builder

double HatchDialog::GetMarginPercent(Tag annotation) const
{
    // Annotation for which the builder has no margin yet shows the default one.
    return GetHatchBuilder()->GetMarginPercent(annotation).value_or(ANN_GBL_AskXhatchMargin());
}

bool HatchDialog::SetMarginPercent(Tag annotation, double value, bool journal) const
{
    if (!IsMarginInRange(value))
        return false;
    JournalledIf<JA::HatchBuilder>(journal).SetMarginPercent(GetHatchBuilder(), annotation, value);
    return true;
}

bool HatchDialog::StoreMarginPercent(bool journal)
{
    const std::set<Tag> excluded = GetExcludedAnnotations();
    // Does something only while automatic exclusion is off, since otherwise the found text is
    // among the excluded. It then gets the common margin; the first refusal ends the loop, so that
    // the message isn't repeated for each text.
    for (const Tag found : m_boundary->GetAnnotationTags())
        if (!excluded.contains(found) && !SetMarginPercent(found, m_marginValue->ask_value(), journal))
            break;
    // Stops at the first margin that can't be read or is refused. With nothing excluded the result
    // is true.
    return std::ranges::all_of(excluded, [&](Tag annotation) {
        // The common value stands unless margins are individual, in which case the handle
        // overwrites it.
        double margin = m_marginValue->ask_value();
        return (!m_individualMargin->ask_value() || GetMarginValueFromHandle(annotation, &margin))
            && SetMarginPercent(annotation, margin, journal);
    });
}

// Margins of 10, 10 and 25 differ from the first and call for individual ones; 10 and 10 don't.
// With an empty selection the comparison is never run, so front isn't called on an empty list.
bool HatchDialog::DecideToggleState()
{
    const std::vector<Tag> selected = m_annotationToExclude->flatten();
    return std::ranges::any_of(
        selected, [&](Tag annotation) { return GetMarginPercent(annotation) != GetMarginPercent(selected.front()); });
}

void HatchDialog::ShowStoredMargins()
{
    const std::vector<Tag> selected = m_annotationToExclude->flatten();
    // Set before it is read in the next line. If the margins differ or nothing is selected, there
    // is no common value to show and the field gets the default.
    m_individualMargin->set_value(DecideToggleState());
    const bool isCommon = !m_individualMargin->ask_value() && !selected.empty();
    m_marginValue->set_value(isCommon ? GetMarginPercent(selected.front()) : ANN_GBL_AskXhatchMargin());
}

void HatchDialog::RefreshMargins()
{
    ConfigureAnnotationBlock();
    StoreMarginPercent(false);
    InitializeGwifMap();
}

// Handles and box

void HatchDialog::CreateGwifDlg(double margin, const Math::Point3& location)
{
    const Flavour& flavour = GetFlavour();
    const std::string id = GetSidOfComp();
    // The action holds a pointer to this dialog, so the box must not outlive it. The box stays
    // hidden until a handle shows it.
    m_gwifDlg = UIFW_gwif_dialogFactory::Create({
        { .type = MT_item_s::label, .text = nat110("Margin"), .name = flavour.boxLabel, .componentId = id },
        { .type = MT_item_s::realField,
            .value = margin,
            .name = flavour.boxField,
            .componentId = id,
            .action = [this](double& value) { ValueChanged(value); } },
        { .type = MT_item_s::label, .text = "%", .name = flavour.boxSymbol, .componentId = id },
    });
    m_gwifDlg->set_location(location);
    m_gwifDlg->set_visibility(false);
}

void HatchDialog::InitializeGwifMap()
{
    const bool isIndividual = m_individualMargin->ask_value();
    // Old handles go first, as the loop below doesn't look for existing ones. Without a view none
    // are made.
    DeleteHatchHandle();
    if (const Tag view = m_boundary->GetView())
        for (const Tag annotation : GetExcludedAnnotations())
            CreateHatchHandle(view, annotation,
                isIndividual ? GetMarginPercent(annotation) : m_marginValue->ask_value(), !isIndividual, m_gwifDlg);
    m_gwifDlg->set_visibility(false);
    ShowBoxForCommonMargin();
}

void HatchDialog::AddGwif()
{
    const Tag view = m_boundary->GetView();
    if (!view)
        return;
    std::vector<Tag> selected, deselected;
    m_annotationToExclude->ask_last_selected(selected, deselected);
    for (const Tag annotation : deselected) {
        // The handle is deleted before the search, so that the box is hidden if it belonged to
        // this annotation.
        DeleteHandle(GetHandleAssociatedWithAnnot(annotation, view));
        if (!FindHandleOf(m_gwifDlg->ask_subject()))
            m_gwifDlg->set_visibility(false);
    }
    // Handles that exist are left alone and so keep the margins entered for them.
    for (const Tag annotation : selected)
        if (!FindHandleOf(annotation))
            CreateHatchHandle(
                view, annotation, m_marginValue->ask_value(), !m_individualMargin->ask_value(), m_gwifDlg);
    ShowBoxForCommonMargin();
}

void HatchDialog::ShowBoxForCommonMargin()
{
    // One box is enough for a common margin, so the first handle shows it. Individual margins
    // would leave open whose value it is.
    if (!m_individualMargin->ask_value() && !m_gwifDlg->ask_visibility() && GetFocusHandleLength() > 0)
        GetFocusHandle(0)->ShowBox();
}

// The parameter is a reference, so a change made here goes back to the caller. A common value
// takes the way through the field and RefreshMargins, which gives it to all handles; an individual
// one concerns only the annotation that the box belongs to. There a value of 150 is refused and
// replaced by the default margin.
void HatchDialog::ValueChanged(double& value)
{
    if (!m_individualMargin->ask_value()) {
        m_marginValue->set_value(value);
        return RefreshMargins();
    }
    UICompHatchHandle* handle = FindHandleOf(m_gwifDlg->ask_subject());
    if (!handle)
        return;
    if (value != 0 && std::abs(value) <= Math::roundingError)
        value = 0;
    else if (SetMarginPercent(handle->GetAnnotationTag(), value, false))
        handle->SetMarginValue(value);
    else
        value = ANN_GBL_AskXhatchMargin();
}

}
