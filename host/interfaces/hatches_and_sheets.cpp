#include "host/interfaces/hatches_and_sheets.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<HatchCollection> s_hatches;
const JAM::InterfaceRegistrant<HatchBuilder> s_hatch;
const JAM::InterfaceRegistrant<BoundaryBuilder> s_boundary;
const JAM::InterfaceRegistrant<SectionCollection> s_sections;
const JAM::InterfaceRegistrant<Section> s_section;
const JAM::InterfaceRegistrant<DraftingDrawingSheetCollection> s_sheets;
const JAM::InterfaceRegistrant<DrawingSheetBuilder> s_sheet;

}

SC_section* SectionCollection::CreateSection(Tag part, double tolerance) const
{
    return Call(
        __func__, [=] { return SC_sectionFactory::object(part, tolerance); }, part, tolerance);
}

}
