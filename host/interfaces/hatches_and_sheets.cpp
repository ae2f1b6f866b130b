#include "host/interfaces/hatches_and_sheets.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<HatchCollection> s_hatches;
const JAM::InterfaceRegistrant<HatchBuilder> s_hatch;
const JAM::InterfaceRegistrant<BoundaryBuilder> s_boundary;
const JAM::InterfaceRegistrant<Section> s_section;
const JAM::InterfaceRegistrant<DraftingDrawingSheetCollection> s_sheets;
const JAM::InterfaceRegistrant<DrawingSheetBuilder> s_sheet;

}

}
