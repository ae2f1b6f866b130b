/*
 * Fills the lists of symbol files and symbols, keeps the two descriptions of a symbol's size in
 * step, and inserts the chosen symbol. A change of library flows downwards: the location gives the
 * files, the first file is selected and gives the symbols, and the first symbol is selected in
 * turn. Size is held as scale with aspect ratio or as length with height, and either pair can be
 * calculated from the other through the stored size of the selected symbol. The insertion reads
 * the scale pair, so that pair must be up to date before it runs.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/text/symbol_files.h"
#include "host/annotation/text/text_markup.h"
#include "host/dialog/framework.h"
#include "host/interfaces/annotation_text.h"
#include "host/interfaces/builder_collections.h"
#include "host/part/part_context.h"
#include "host/system/files.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/settings.h"

namespace Quor::AnnotUI {

namespace {

using Location = UICompTextWithSymbols::SymbolLibraryLocation;

void Alert(const char* text) { UIFW_ask_uifw()->alert(nat110(text)); }

std::string FindDirectory(Location location)
{
    std::string directory;
    if (location == Location::libraryUtilityDirectory) {
        if (const char* utilityDirectory = ENV_translate_variable("KZEN_UTIL"))
            directory = utilityDirectory;
        else
            Alert("KZEN_UTIL environment variable is not defined.");
    } else if (DataManagement::IsConnected()) {
        directory = DataManagement::GetStartupDirectory();
    } else if (fm1600(1, directory) != 0) {
        // A failed call may have left something in the string; clearing it makes AskDirectory
        // report the failure.
        directory.clear();
    }
    return directory;
}

// Empty, with a message, when there is none.
std::string AskDirectory(Location location)
{
    constexpr std::size_t longestPath = 3469;
    const std::string directory = FindDirectory(location);
    // A path of more than 3469 bytes is treated like a missing one.
    if (!directory.empty() && directory.size() <= longestPath)
        return directory;
    Alert(location == Location::libraryUtilityDirectory ? "KZEN_UTIL directory does not exist"
                                                        : "Unable to locate the current directory");
    // The user has had a message by now, so callers can return quietly on an empty string.
    return {};
}

std::vector<std::string> ListSymbolFiles(Location location)
{
    const std::string directory = AskDirectory(location);
    if (directory.empty())
        return {};
    constexpr int option1 = 10240, option2 = 100;  // The host has no names for them
    // A negative result means that the listing couldn't be opened; then no entry is read and
    // fm1400 isn't called.
    if (fm1060(directory, "*.sbf", option1, option2) < 0) {
        mtMessage(0,
            { nat110(location == Location::libraryUtilityDirectory ? "Error while opening UTIL directory"
                                                                   : "Error while opening current directory") });
        return {};
    }
    std::vector<std::string> names;
    // The first result other than 0 ends the listing, so a directory without matches gives an
    // empty list and no message.
    for (std::string name; CFI_read_next_directory_entry(name) == 0;)
        names.push_back(name);
    fm1400();
    return names;
}

std::vector<UString> ReadSymbolFile(Location location, const UString& file)
{
    const std::string directory = AskDirectory(location);
    if (directory.empty())
        return {};
    constexpr int symbolFile = 95;
    // SBF_ask_names takes no argument and relies on the file opened here, so it may be called just
    // after SBF_okay. The other results end in an empty list.
    switch (SBF_open(CFI_merge_filespec(directory, file.utf8_str(), symbolFile))) {
    case SBF_okay: return SBF_ask_names();
    case SBF_unreadable: Alert("Unable to access the selected sbf file."); break;
    case SBF_without_curves: Alert("Unable to open the selected sbd file."); break;
    }
    return {};
}

std::vector<UString> ReadDisplayedPart()
{
    const Tag part = Part::Context::GetCoreRootPartTag();
    if (!part)
        Alert("Unable to locate user-defined symbols in displayed part.");
    return SBF_ask_names_of_part(part);
}

UString AskSelected(const UICOMP_list_box& list)
{
    // An empty string stands for no selection, and callers test for that.
    const std::vector<UString> selected = list.ask_selected_items();
    return selected.empty() ? UString() : selected.front();
}

// Length and height as stored, 0 when they can't be read.
Math::Point2 AskStoredSize(const UICOMP_list_box& symbols)
{
    return SBF_ask_size(Part::Context::GetCoreRootPartTag(), AskSelected(symbols)).value_or(Math::Point2 {});
}

// The whole number that lies within the tolerance, else the value.
double Snap(double value)
{
    // Adding the tolerance before cutting catches values just below a whole number. With a
    // tolerance of 0.001, 1.9995 becomes 2, 2.0004 becomes 2, and 2.3 stays. This holds for values
    // from zero up, since trunc cuts towards zero.
    const double tolerance = EQ_ask_number_tolerance(), whole = std::trunc(value + tolerance);
    return std::abs(value - whole) <= tolerance ? whole : value;
}

}

// Lists

void UICompTextWithSymbols::UpdateFromSymbolLibraryLocation()
{
    m_symbolLibraryLocation = static_cast<Location>(m_symbolLibrary->ask_value());
    // Both lists are emptied first, so that no entry of the previous library remains if the new
    // one yields nothing.
    m_symbolFile->clear();
    m_symbolName->clear();

    // A local copy, because it may be switched to the utility directory below while the member
    // keeps the user's choice.
    Location location = m_symbolLibraryLocation;
    if (location == libraryDisplayedPart) {
        m_symbolFile->set_visibility(false);
        UpdateSymbolListFromLibrary(location);
        // User-defined symbols come from the part itself, and the list update has already set the
        // button. The other categories go on to list the files of the utility directory.
        if (m_symbolCategory == categoryUserDefined)
            return;
        location = libraryUtilityDirectory;
    }

    m_symbolFile->set_visibility(true);
    // Setting an item at the index equal to the count appends it.
    for (const std::string& name : ListSymbolFiles(location))
        m_symbolFile->set_item(m_symbolFile->ask_num_items(), name);
    if (m_symbolFile->ask_num_items() > 0) {
        m_symbolFile->select(0);
        UpdateSymbolListFromLibrary(location);
    }
    // Needed for a library without files, where the symbol list isn't updated and the button would
    // keep its old state.
    UpdateInsertSymbolSensitivity();
}

void UICompTextWithSymbols::UpdateSymbolListFromLibrary(SymbolLibraryLocation location)
{
    // Cleared before the early return, so the symbols of an earlier file vanish even when no file
    // is selected.
    m_symbolName->clear();
    const UString file = AskSelected(*m_symbolFile);
    if (location != libraryDisplayedPart && file.empty())
        return;
    for (const UString& name : location == libraryDisplayedPart ? ReadDisplayedPart() : ReadSymbolFile(location, file))
        m_symbolName->set_item(m_symbolName->ask_num_items(), name);
    if (m_symbolName->ask_num_items() > 0) {
        // Selecting the first symbol fills the size fields just while the scale is still 0, so a
        // size that is already set survives a change of file.
        m_symbolName->select(0);
        // The user may insert it without a click into the list.
        if (m_symbolCategory == categoryUserDefined && m_compSymbolScale->ask_value() == 0)
            UpdateSelectedUDSymbolParameters();
    }
    UpdateInsertSymbolSensitivity();
}

void UICompTextWithSymbols::UpdateInsertSymbolSensitivity()
{
    // The displayed part needs no file; the other locations count as a library once a file is
    // selected. A symbol must be selected in either case.
    const bool hasLibrary = m_symbolLibraryLocation == libraryDisplayedPart || !AskSelected(*m_symbolFile).empty();
    m_addSymbol->set_sensitivity(hasLibrary && !AskSelected(*m_symbolName).empty());
}

// Size

UICompTextWithSymbols::SymbolSize UICompTextWithSymbols::GetSymbolSize() const
{
    // Under the scale method length and height are returned as 0, which ShowSymbolSize reads as
    // not given: scale 2 with ratio 1 gives 2, 1, 0, 0.
    const bool hasLengths = m_symbolSizeMethod->ask_value() == sizeLengthAndHeight;
    return { m_compSymbolScale->ask_value(), m_compSymbolAspectRatio->ask_value(),
        hasLengths ? m_compSymbolLength->ask_value() : 0, hasLengths ? m_compSymbolHeight->ask_value() : 0 };
}

void UICompTextWithSymbols::ShowSymbolSize(const SymbolSize& size)
{
    // Lengths count when both are above zero, and they then decide the method shown. With neither
    // lengths nor a scale the fields stay as they are.
    const bool hasLengths = size.length > 0 && size.height > 0;
    if (size.scale == 0 && !hasLengths)
        return;
    double length = size.length, height = size.height;
    // Without lengths, the hidden pair is worked out from the selected symbol, so both pairs
    // describe the same size.
    if (!hasLengths)
        CalcLengthHeightForSelectedSymbol(size.scale, size.aspectRatio, &length, &height);
    m_compSymbolScale->set_value(size.scale);
    m_compSymbolAspectRatio->set_value(size.aspectRatio);
    m_compSymbolLength->set_value(length);
    m_compSymbolHeight->set_value(height);
    m_symbolSizeMethod->set_value(hasLengths ? sizeLengthAndHeight : sizeScaleAndAspectRatio);
    // Reads the method back from the field, so it must follow the line that sets it.
    UpdateFromSymbolSizeMethod();
}

void UICompTextWithSymbols::UpdateFromSymbolSizeMethod()
{
    m_userSymbolSizeMethod = static_cast<UserSymbolSizeMethod>(m_symbolSizeMethod->ask_value());
    for (UICOMP* field : std::initializer_list<UICOMP*> { m_compSymbolScale, m_compSymbolAspectRatio })
        field->set_visibility(m_userSymbolSizeMethod == sizeScaleAndAspectRatio);
    for (UICOMP* field : std::initializer_list<UICOMP*> { m_compSymbolLength, m_compSymbolHeight })
        field->set_visibility(m_userSymbolSizeMethod == sizeLengthAndHeight);
}

void UICompTextWithSymbols::UpdateSelectedUDSymbolParameters()
{
    // Scale 1 and ratio 1 stand for the stored size, so the four fields agree after this.
    const Math::Point2 size = AskStoredSize(*m_symbolName);
    m_compSymbolLength->set_value(size.x);
    m_compSymbolHeight->set_value(size.y);
    m_compSymbolScale->set_value(1.0);
    m_compSymbolAspectRatio->set_value(1.0);
}

void UICompTextWithSymbols::CalcLengthHeightForSelectedSymbol(
    double scale, double aspectRatio, double* length, double* height)
{
    // The aspect ratio stretches the length alone. A stored size of 4 by 2 with scale 3 and ratio
    // 0.5 gives a length of 6 and a height of 6.
    const Math::Point2 size = AskStoredSize(*m_symbolName);
    *length = size.x * scale * aspectRatio;
    *height = size.y * scale;
}

// The inverse of CalcLengthHeightForSelectedSymbol: for a stored size of 4 by 2, a length and
// height of 6 give scale 3 and ratio 6 / 4 / 3 = 0.5.
void UICompTextWithSymbols::CalcScaleAspectRatioForSelectedSymbol(
    double length, double height, double* scale, double* aspectRatio)
{
    const Math::Point2 size = AskStoredSize(*m_symbolName);
    // Avoids a division by zero and leaves the results untouched, so the caller must have given
    // them values.
    if (size.x == 0 || size.y == 0)
        return;
    // The ratio is taken from the unrounded scale, so that snapping the scale doesn't shift the
    // ratio as well.
    const double exactScale = height / size.y;
    *scale = Snap(exactScale);
    *aspectRatio = Snap(length / size.x / exactScale);
}

void UICompTextWithSymbols::CalculateUDSParameters(bool sizeMethodChanged)
{
    // A new method shows the other pair, which follows from the pair shown before.
    const bool showsScale = m_symbolSizeMethod->ask_value() == sizeScaleAndAspectRatio;
    // Without a change of method the shown pair is the source. After a change to scale, showsScale
    // and sizeMethodChanged are both true, so the source is the length pair shown until then.
    const bool startsFromScale = showsScale != sizeMethodChanged;
    // The order within the pairs matches the parameters of the two calculations: scale before
    // ratio, length before height.
    UICOMP_double* const scales[] = { m_compSymbolScale, m_compSymbolAspectRatio };
    UICOMP_double* const lengths[] = { m_compSymbolLength, m_compSymbolHeight };
    const auto& from = startsFromScale ? scales : lengths;
    const auto& to = startsFromScale ? lengths : scales;

    const double first = from[0]->ask_value(), second = from[1]->ask_value();
    // If either source value is zero, negative or within the tolerance, the other pair keeps its
    // values; this also keeps the scale from being a zero divisor.
    if (std::min(first, second) <= EQ_ask_number_tolerance())
        return;
    // Starts from the present values, because the calculation of the scale may return without
    // writing any.
    double results[] = { to[0]->ask_value(), to[1]->ask_value() };
    if (startsFromScale)
        CalcLengthHeightForSelectedSymbol(first, second, &results[0], &results[1]);
    else
        CalcScaleAspectRatioForSelectedSymbol(first, second, &results[0], &results[1]);
    to[0]->set_value(results[0]);
    to[1]->set_value(results[1]);
}

// Insertion

void UICompTextWithSymbols::InsertUserDefinedSymbol()
{
    const UString name = AskSelected(*m_symbolName);
    if (name.empty())
        return;
    const auto& manager = Journalled<JA::AnnotationManager>();
    // The symbol is loaded into the work part before the text mentions it; if that fails, the text
    // stays unchanged.
    if (manager.LoadUserDefinedSymbol(CONTEXT_ask_work_part(), name) != 0) {
        Alert("Unable to load the selected symbol from the sbf file.");
        return;
    }
    // The markup takes the name up to its first blank, so "ARROW 12" is written as <%ARROW>. A
    // name without a blank is used whole, since substr accepts npos as its length.
    const std::u32string characters = name.characters();
    InsertCharactersAtCursorLocation(
        "<%" + TC_PARSE_escape(UString(characters.substr(0, characters.find(U' ')))) + ">");
    // Without the dialog's builder there is nothing to hold the size, so the insertion ends with
    // the text.
    if (!HasBuilderOfDialog())
        return;

    Annot::TextWithSymbolsBuilder* builder = GetTextBuilder();
    const JA::TextWithSymbolsBuilder& text = *GetTextInterface();
    text.SetSymbolScale(builder, m_compSymbolScale->ask_value());
    text.SetSymbolAspectRatio(builder, m_compSymbolAspectRatio->ask_value());
    // Length and height are set to 0, so the size rests on scale and aspect ratio, which update()
    // has recalculated just before.
    text.SetSymbolLength(builder, 0);
    text.SetSymbolHeight(builder, 0);
}

}
