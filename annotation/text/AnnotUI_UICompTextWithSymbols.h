#pragma once

#include <cstdint>
#include <functional>

#include "common/block_properties.h"
#include "common/mixed_in_interfaces.h"
#include "host/annotation/text/text_markup.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/blocks/text/formatted_text_editor.h"
#include "host/blocks/text/keystroke_observer.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/group.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/text_list_box.h"

namespace Quor::JA {
struct TextWithSymbolsBuilder;
}

namespace Quor::ToolingUI {
class ReuseBrowseViewDialog;
}

namespace Quor::AnnotUI {

class UICompCustomSymbolListItem;

// The block in which the user writes the text of an annotation: a text field, and palettes of symbols that stand as
// tokens in the text.
class UICompTextWithSymbols : public Mixing<UICOMP, IWYSIWYGHtmlGenerator, IWYSIWYGContextMenuSource,
                                  IWYSIWYGBalloonToolTipSource, IWYSIWYGAcceleratorObserver>,
                              public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(UICompTextWithSymbols, UICOMP)
public:
    // In the order of the choices

    enum SymbolCategory : std::int16_t {
        categoryDrafting,
        categoryGdt,
        categoryFractions,
        categoryCustomSymbol,
        categoryUserDefined,
        categoryRelationships,
        categoryPartsList,
    };
    enum GdtStandard : std::int16_t {
        standardAnsi1982,
        standardAsme1994,
        standardIso1983,
        standardNone,
        standardAsme2009,
    };
    enum SymbolLibraryLocation : std::int16_t {
        libraryDisplayedPart,
        libraryCurrentDirectory,
        libraryUtilityDirectory,
    };
    enum UserSymbolSizeMethod : std::int16_t {
        sizeScaleAndAspectRatio,
        sizeLengthAndHeight,
    };

    // Life and reactions

    void init(OM::MethodicObject* object) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    const char* ask_property_name_by_attribute(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void refresh_dialog() override;
    void on_undo() override;
    const char* AskBlockName() override { return "TextWithSymbols"; }
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    OM::UpdateResult update() override;
    void focus_notify(OM::Object* object, bool gained) override;
    bool value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event) override;
    std::vector<Accelerator> ask_accelerators() override;
    void on_accelerator(const char* name, int kind) override;
    void OnKeystroke(UICOMP* field) override;

    // The builder of the text: the one that the dialog bound, else the block's own.
    Annot::TextWithSymbolsBuilder* GetTextBuilder() const;

    // Works on another builder than its own, which the caller keeps; the field shows its text. None is allowed.
    void SetTextWithSymbolsBuilder(Annot::TextWithSymbolsBuilder* builder);

    // Its automation interface, which writes to the journal only for a builder of the dialog.
    JA::TextWithSymbolsBuilder* GetTextInterface() const;

    // Text. Positions count the characters of the lines and one for each line break.

    // To commit: without control characters and without tokens of custom symbols that the text doesn't have.
    TEXT_lines_s GetText();

    // As typed so far.
    TEXT_lines_s GetUncommittedText() const;

    void SetText(const TEXT_lines_s& lines);
    void ClearAllText() { SetText({ "" }); }

    // Replaces the text by one that another editor hands over.
    void PopulateBuilderForSpawnedDialog(const TEXT_lines_s& lines);

    int GetCursorLocation() const;
    void SetCursorLocation(int position);
    void ShowCursor();

    // Its line and the character in it, from 0.
    void GetCursorPosition(int& line, int& character) const;

    // Start and end, equal when nothing is selected.
    std::pair<int, int> GetSelectedText() const;
    void SelectText(int start, int end);

    void Copy();
    void Cut();
    void Paste();

    // It goes to the clipboard.
    void ClearSelectedText() { Cut(); }

    // Both replace the selection, which the first moves to the clipboard.
    void InsertCharactersAtCursorLocation(const UString& text);
    void InsertLinesAtCursorLocation(const TEXT_lines_s& lines);

    // Formats the selected characters, which stay selected; the tokens of the type that they hold go first.
    void InsertCharactersAroundSelectedText(const UString& open, const UString& close, TC_PARSE_token_type_t type);

    // Whether the lines would be legal as this block's text. Control characters are taken out and reported.
    bool PreprocessText(TEXT_lines_s& lines, bool* removed = nullptr) const;

    // With the values of attributes of the part that the user referred to by their titles; none for a text with errors.
    static std::optional<TEXT_lines_s> FixupText(const TEXT_lines_s& lines, Tag part);

    // Field and surroundings

    bool IsWYSIWYGTextEditorAvailable() const { return m_wysiwygText != nullptr; }

    // The field with the text: the plain one, or the formatted editor in its place.
    UICOMP_multiline_string* GetDefaultKeyboardFocusComponent() const;

    // None while the formatted editor takes its place.
    UICOMP_multiline_string* GetPlainTextField() const { return m_text; }

    void PutFocusInTextWindow();

    // How the keys for italic and bold text write it; the thickness is 0 for medium and 1 for thick.
    double GetSlantAngle() const { return m_slantAngle; }
    void SetSlantAngle(double angle) { m_slantAngle = angle; }
    int GetBoldThickness() const { return m_boldThickness; }
    void SetBoldThickness(int thickness) { m_boldThickness = thickness; }

    // Of the rules by which the text is read.
    void SetAlgorithmVersion(int version) { m_algorithmVersion = version; }

    // Gives the frame whose syntax is checked, in place of the text.
    using ValidationStringQuery = std::function<void(UICompTextWithSymbols& block, TEXT_lines_s& lines)>;
    void SetValidationStringQueryCb(ValidationStringQuery query) { m_validationStringQueryCb = std::move(query); }

    // The annotation that shows the text.
    void SetAnnotationObject(Tag annotation);

    void SetTextFormatOptions(const TextFormatOptions& options);
    void SetCursorChangedObserver(IGenericObserver* observer);
    void SetWYSIWYGCursorPositionObserver(IWYSIWYGCursorPositionObserver* observer);

    // Palettes that a dialog offers

    void SetCategoryVisibility(bool visible);
    void SetSymbolGroupVisibility(bool visible);
    void HideDraftingAndGDTSymbols();
    void SetComponentVisibilityForTDP(bool show);

    // User-defined symbols

    // With length and height where the user gives those instead of the scale, else they are 0.
    struct SymbolSize {
        double scale = 0, aspectRatio = 0, length = 0, height = 0;
    };
    SymbolSize GetSymbolSize() const;

    // A text that has no size yet leaves the fields as they are.
    void ShowSymbolSize(const SymbolSize& size);

    void CalcLengthHeightForSelectedSymbol(double scale, double aspectRatio, double* length, double* height);
    void CalcScaleAspectRatioForSelectedSymbol(double length, double height, double* scale, double* aspectRatio);

    // Custom symbols

    // Brings the list in line with the symbols of the text.
    virtual void UpdateCustomSymbolList();

    // The selected symbol of the library, at the cursor.
    void InsertCustomSymbol();

    // 0 when none was created.
    Tag CreateSymbolInstance();

    // Whether the rows of the list offer their alignment.
    void SetSymbolAlignmentVisibility(bool show);

    // Whether the menu of new rows offers to lock and unlock their symbols.
    void SetShowSymbolAssociativityMenu(bool show) { m_showSymbolAssociativityMenu = show; }

    // Whether the list has a row for it.
    bool FindSymbolInList(const UString& name) const;

    // None for a text with errors.
    static std::optional<std::set<UString>> GetSymbolNamesInText(const TEXT_lines_s& lines);

    // Formatted editor

    UString GetBodyInnerHtml(const TEXT_lines_s& lines) override;
    UString GetJsonFromApplicationText(const TEXT_lines_s& lines) override;
    void GetContextMenu(const WYSIWYGHtmlElementData& element, WYSIWYGContextMenu& menu) override;
    void GetTooltip(const WYSIWYGHtmlElementData& element, WYSIWYGBalloonToolTip& tooltip) override;
    void OnAccelerator(const UString& name, int kind) override;

private:
    struct PaletteButton;
    static const PaletteButton s_paletteButtons[];
    static const BlockProperty<UICompTextWithSymbols> s_properties[];

    // Not its own and not a lent one: what happens to it is journalled.
    bool HasBuilderOfDialog() const { return GetTextBuilder() != m_textWithSymbolsBuilder; }

    // Layout of the dialog

    void ConfigureButtons();
    void ConfigureGroups();
    void ConfigureFields();
    void ConfigureTextField();
    void SetNumberOfVisibleLines(int lines);
    void SetOffersFullEditor(bool isFull);

    // Which palettes and symbols the user sees

    void ApplyDisablingLogic();
    void UpdateFromSymbolCategory();
    void UpdateFromGdtStandard();

    // What buttons do

    // False when no button of a symbol was pressed.
    bool InsertPressedSymbol();

    void OpenTextEditor();
    void InsertNextFrame();
    void InsertFraction();
    void SyntaxCheckFrame();

    // Typing

    enum class Verdict { legal, illegal, empty };

    // After each change of the text: whether the dialog may be applied with it, and which custom symbols it holds.
    Verdict ReviewText();

    // False when the text is not legal even then.
    bool ReplaceTypedReferences();

    // User-defined symbols

    void UpdateFromSymbolLibraryLocation();
    void UpdateSymbolListFromLibrary(SymbolLibraryLocation location);
    void UpdateInsertSymbolSensitivity();
    void UpdateFromSymbolSizeMethod();
    void UpdateSelectedUDSymbolParameters();
    void CalculateUDSParameters(bool sizeMethodChanged);
    void InsertUserDefinedSymbol();

    // Custom symbols

    void ConfigureCustomSymbols();

    void OnLibrarySelectionChanged();
    void OnInsertCustomSymbol();
    void UpdateOnSymbolAlignmentChange();
    UICompCustomSymbolListItem* MakeSymbolRow(const Annot::TextSymbol& symbol);
    void RemoveRowsExcept(const std::vector<Annot::TextSymbol>& symbols);
    void RemoveSymbolTokenAndTag(const UString& name);

    // Tokens that came from another text stand for nothing here.
    void RemoveForeignSymbols();

    // References

    // The dialog's builder inserts references itself, so that the journal repeats it; else the field takes their text.
    bool InsertsThroughBuilder() const { return !m_wysiwygText && HasBuilderOfDialog(); }
    void InsertThroughBuilder(const std::function<void(int line, int column)>& insert);

    void InsertAttribute(Tag object, const UString& title);
    void InsertEmbeddedExpression();
    void InsertEmbeddedObjectAttribute();
    void InsertEmbeddedPartAttribute();
    void InsertEmbeddedSheetZoneReferenceAttribute();

    // Formatted editor

    bool IsValidForWYSIWYG() const;

    OM_CHILD(UICOMP_multiline_string, m_text);  // None while the formatted editor takes its place
    OM_CHILD(UICOMP_button, m_textEditor);
    OM_CHILD(UICompWYSIWYGTextEditor, m_wysiwygText);
    OM_CHILD(UICOMP_group, m_symbolsGroup);
    OM_CHILD(UICOMP_enum, m_category);
    OM_CHILD(UICOMP_group, m_fractionGroup);
    OM_CHILD(UICOMP_string, m_upperFractionText);
    OM_CHILD(UICOMP_string, m_lowerFractionText);
    OM_CHILD(UICOMP_enum, m_fractionType);
    OM_CHILD(UICOMP_button, m_insertFraction);
    OM_CHILD(UICOMP_group, m_draftingGroup);
    OM_CHILD(UICOMP_button, m_countersink);
    OM_CHILD(UICOMP_button, m_counterbore);
    OM_CHILD(UICOMP_button, m_spotFace);
    OM_CHILD(UICOMP_button, m_depth);
    OM_CHILD(UICOMP_button, m_conicalTaper);
    OM_CHILD(UICOMP_button, m_slope);
    OM_CHILD(UICOMP_button, m_square);
    OM_CHILD(UICOMP_button, m_plusminus);
    OM_CHILD(UICOMP_button, m_degree);
    OM_CHILD(UICOMP_button, m_arclength);
    OM_CHILD(UICOMP_button, m_leftparen);
    OM_CHILD(UICOMP_button, m_rightparen);
    OM_CHILD(UICOMP_button, m_between);
    OM_CHILD(UICOMP_button, m_fitFunction);
    OM_CHILD(UICOMP_button, m_phi);
    OM_CHILD(UICOMP_button, m_sphericalPhi);
    OM_CHILD(UICOMP_button, m_safetyCompliance);
    OM_CHILD(UICOMP_button, m_quantity);
    OM_CHILD(UICOMP_button, m_centerline);
    OM_CHILD(UICOMP_button, m_ohm);
    OM_CHILD(UICOMP_group, m_gdtGroup);
    OM_CHILD(UICOMP_group, m_insertFrameGroup);
    OM_CHILD(UICOMP_button, m_singleFrame);
    OM_CHILD(UICOMP_button, m_compositeFrame);
    OM_CHILD(UICOMP_button, m_nextFrame);
    OM_CHILD(UICOMP_button, m_frameSeparator);
    OM_CHILD(UICOMP_separator, m_characteristicSeparator);
    OM_CHILD(UICOMP_button, m_straightness);
    OM_CHILD(UICOMP_button, m_flatness);
    OM_CHILD(UICOMP_button, m_circularity);
    OM_CHILD(UICOMP_button, m_cylindricity);
    OM_CHILD(UICOMP_button, m_lineProfile);
    OM_CHILD(UICOMP_button, m_surfaceProfile);
    OM_CHILD(UICOMP_button, m_angularity);
    OM_CHILD(UICOMP_button, m_perpendicularity);
    OM_CHILD(UICOMP_button, m_parallel);
    OM_CHILD(UICOMP_button, m_position);
    OM_CHILD(UICOMP_button, m_concentricity);
    OM_CHILD(UICOMP_button, m_symmetrical);
    OM_CHILD(UICOMP_button, m_circularRunout);
    OM_CHILD(UICOMP_button, m_totalRunout);
    OM_CHILD(UICOMP_button, m_axisIntersection);
    OM_CHILD(UICOMP_separator, m_modifierSeparator);
    OM_CHILD(UICOMP_button, m_diameter);
    OM_CHILD(UICOMP_button, m_sphericalDiameter);
    OM_CHILD(UICOMP_button, m_mmc);
    OM_CHILD(UICOMP_button, m_lmc);
    OM_CHILD(UICOMP_button, m_rfs);
    OM_CHILD(UICOMP_button, m_unequallyDisposedProfile);
    OM_CHILD(UICOMP_button, m_ptz);
    OM_CHILD(UICOMP_button, m_freeState);
    OM_CHILD(UICOMP_button, m_tangent);
    OM_CHILD(UICOMP_button, m_independency);
    OM_CHILD(UICOMP_button, m_continuousFeature);
    OM_CHILD(UICOMP_button, m_statistical);
    OM_CHILD(UICOMP_button, m_envelope);
    OM_CHILD(UICOMP_separator, m_datumSeparator);
    OM_CHILD(UICOMP_button, m_datumA);
    OM_CHILD(UICOMP_button, m_datumB);
    OM_CHILD(UICOMP_button, m_datumC);
    OM_CHILD(UICOMP_button, m_datumD);
    OM_CHILD(UICOMP_button, m_datumE);
    OM_CHILD(UICOMP_button, m_datumF);
    OM_CHILD(UICOMP_button, m_orientationConstraint);
    OM_CHILD(UICOMP_button, m_datumTranslation);
    OM_CHILD(UICOMP_button, m_datumA82);
    OM_CHILD(UICOMP_button, m_datumB82);
    OM_CHILD(UICOMP_button, m_datumC82);
    OM_CHILD(UICOMP_button, m_datumD82);
    OM_CHILD(UICOMP_button, m_datumE82);
    OM_CHILD(UICOMP_button, m_datumF82);
    OM_CHILD(UICOMP_group, m_standardGroup);
    OM_CHILD(UICOMP_separator, m_standardSeparator);
    OM_CHILD(UICOMP_enum, m_standard);
    OM_CHILD(UICOMP_button, m_syntaxCheckFrame);
    OM_CHILD(UICOMP_group, m_userDefinedGroup);
    OM_CHILD(UICOMP_enum, m_symbolLibrary);
    OM_CHILD(UICOMP_list_box, m_symbolFile);
    OM_CHILD(UICOMP_list_box, m_symbolName);
    OM_CHILD(UICOMP_button, m_addSymbol);
    OM_CHILD(UICOMP_group, m_userDefinedSettings);
    OM_CHILD(UICOMP_enum, m_symbolSizeMethod);
    OM_CHILD(UICOMP_double, m_compSymbolScale);
    OM_CHILD(UICOMP_double, m_compSymbolAspectRatio);
    OM_CHILD(UICOMP_double, m_compSymbolLength);
    OM_CHILD(UICOMP_double, m_compSymbolHeight);
    OM_CHILD(UICOMP_group, m_relationshipsGroup);
    OM_CHILD(UICOMP_button, m_relationshipsExpressions);
    OM_CHILD(UICOMP_button, m_relationshipsObjectAttribute);
    OM_CHILD(UICOMP_button, m_relationshipsPartAttribute);
    OM_CHILD(UICOMP_button, m_relationshipsSheetZoneReference);
    OM_CHILD(UICOMP_group, m_customSymbolGroup);
    OM_CHILD(ToolingUI::ReuseBrowseViewDialog, m_reuseLibraryBrowser);
    OM_CHILD(UICOMP_button, m_insertCustomSymbol);
    OM_CHILD(UICOMP_group, m_customSymbolSettings);
    OM_CHILD(UICOMP_double, m_customSymbolScale);
    OM_REFERENCE(Annot::TextWithSymbolsBuilder, m_textWithSymbolsBuilder);
    OM_CHILD(UICOMP_list, m_customSymbolList);
    OM_CHILD(UICOMP_enum, m_symbolPreferences);
    OM_CHILD(UICOMP_group, m_partslistGroup);
    OM_CHILD(UICOMP_button, m_memberName);
    OM_CHILD(UICOMP_button, m_calloutText);
    OM_CHILD(UICOMP_button, m_quantityText);
    OM_CHILD(UICOMP_button, m_approximateDimension);
    OM_CHILD(UICOMP_button, m_sphere);
    OM_CHILD(UICOMP_button, m_leftPitch);
    OM_CHILD(UICOMP_button, m_rightPitch);
    OM_CHILD(UICOMP_button, m_leftTaper);
    OM_CHILD(UICOMP_button, m_rightTaper);
    OM_CHILD(KeystrokeObserver, m_keystrokeObserver);
    OM_MEMBER(int, m_numberOfLines) = 4;
    OM_TAG(m_currentAnnotation);
    OM_MEMBER(SymbolCategory, m_symbolCategory);
    OM_MEMBER(GdtStandard, m_gdtStandard);
    OM_MEMBER(SymbolLibraryLocation, m_symbolLibraryLocation);
    OM_MEMBER(UserSymbolSizeMethod, m_userSymbolSizeMethod);
    OM_MEMBER(bool, m_isSheetZoneVisible);
    OM_MEMBER(bool, m_isDialogLite);
    OM_MEMBER(bool, m_emptyStringsPermitted) = true;
    OM_MEMBER(bool, m_textUpdateOnListDelete) = true;
    OM_MEMBER(bool, m_showSymbolAlignment) = true;
    OM_MEMBER(bool, m_showSymbolAssociativityMenu) = true;
    OM_MEMBER(double, m_slantAngle) = 20.0;
    OM_MEMBER(int, m_boldThickness) = 1;
    OM_MEMBER(int, m_algorithmVersion) = 0;
    OM_MEMBER(ValidationStringQuery, m_validationStringQueryCb);
};

}
