#include "session/navigators.h"

#include <cstdio>
#include <regex>

#include "session/libraries.h"
#include "session/vocabulary.h"

namespace Quor::Session {

using Portico::MFW::IColumn;
using UITools::Gadget;

namespace {

Gadget& TakeNavigator(const Player& player, Line& line)
{
    auto* navigator = OM::TagToTypedPointer<Gadget>(player.TakeObject(line, "a navigator"));
    Expect(navigator, "a navigator");
    return *navigator;
}

void PrintRow(const Gadget& navigator, const Portico::MFW::Node* row)
{
    std::printf("%s", row == navigator.GetCoordinator()->GetSelectedNode() ? ">" : " ");
    for (const auto* above = row->GetParentNode(); above; above = above->GetParentNode())
        std::printf("  ");
    for (const IColumn* column : navigator.AskColumns())
        if (UString text; column->GetNodeText(row, text))
            std::printf("  %s", std::regex_replace(text.utf8_str(), std::regex("\n"), " | ").c_str());
    std::printf("\n");
}

const ObjectWord s_navigator({ "navigator", "NAME", "lists the PMI of the work part in a tree" }, [](Player&, Line&) {
    LoadLibrary("libpmi_navigator.so");
    const OM::UndoLog::Unrecorded outsideThePart;
    auto* navigator =
        OM::Cast<Gadget>(OM::ObjectFactory::CreateObject(OM::AskClassId("Quor::Session::PmiNavigator"), 1, nullptr));
    navigator->Initialize();
    return navigator->GetTag();
});

const Word s_columnMenu(Word::dialog, { "column-menu", "NAVIGATOR COLUMN ITEM", "chooses from the menu of a column" },
    [](Player& player, Line& line) { ChooseFromColumnMenu(TakeNavigator(player, line), line); });

const Word s_rows(Word::report, { "rows", "NAVIGATOR", "prints the rows that it shows; > marks the selected one" },
    [](Player& player, Line& line) {
        const Gadget& navigator = TakeNavigator(player, line);
        std::printf("Navigator\n");
        for (const Portico::MFW::Node* row : navigator.GetCoordinator()->AskRows())
            PrintRow(navigator, row);
    });

}

void ChooseFromColumnMenu(Gadget& navigator, Line& line)
{
    const std::vector<IColumn*> columns = navigator.AskColumns();
    std::vector<std::string> titles, labels;
    for (IColumn* column : columns)
        titles.emplace_back(column->GetColumnTitle().utf8_str());
    const Gadget::Menu menu = navigator.AskColumnMenu(columns[line.TakeChoice("a column", titles)]);
    for (const auto& item : menu)
        labels.emplace_back(item->GetLabel().utf8_str());
    Expect(menu[line.TakeChoice("an item", labels)]->Execute(), "an item that can be chosen now");
}

}
