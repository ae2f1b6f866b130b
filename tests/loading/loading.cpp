// The component library as a host meets it: this program isn't linked with it.

#include <gtest/gtest.h>

#include "host/object_model/class_registry.h"
#include "host/object_model/component_library.h"
#include "host/system/localisation.h"

namespace Quor::OM {

namespace {

constexpr const char* library = "libannotation_dialogs.so";

// What the registry must say of a class. The word is given without its top bit, which the test
// adds: 15 stands for 0x8000000F.
struct Expected {
    const char* name;
    const char* parent;
    unsigned int flags;
    unsigned int word;
};

constexpr Expected classes[] = {
    { "Quor::AnnotUI::UICompGlue", "Quor::UICOMP", 0x1201, 15 },
    { "Quor::AnnotUI::UICompOriginSelection", "Quor::UICOMP_selection", 0x1200, 20 },
    { "Quor::AnnotUI::UICompPMIPlane", "Quor::AnnotUI::UICompPlane", 0x1200, 6 },
    { "Quor::AnnotUI::UICompCoordinateSystem", "Quor::UICOMP_coord_system", 0x1200, 0 },
    { "Quor::AnnotUI::StubHandle", "Quor::UIFW_linear_handle", 0x1200, 1 },
    { "Quor::AnnotUI::ForeshorteningSymbolPathHandleManager", "Quor::OM::SubObject", 0x1200, 6 },
    { "Quor::AnnotUI::ForeshorteningSymbolPathHandleParamData", "Quor::OM::SubObject", 0x1200, 7 },
};

TEST(ComponentLibrary, RegistersItsClassesAndMessagesWhileItIsLoaded)
{
    // Kept for comparison: after unloading, exactly these classes may be left.
    const std::vector<int> ofHost = AskClasses();
    // The second round shows that the library can register again after it has been unloaded.
    for (int round = 0; round < 2; round++) {
        {
            // Its destructor unloads the library at the end of this block, before the checks below
            // it.
            const Headless::ComponentLibrary loaded(library);
            for (const Expected& expected : classes) {
                const ClassRegistrant* record = AskClass(AskClassId(expected.name));
                ASSERT_TRUE(record) << expected.name;
                EXPECT_STREQ(record->GetParentName(), expected.parent);
                EXPECT_EQ(record->GetFlags(), expected.flags) << expected.name;
                EXPECT_EQ(record->GetClassWord(), 0x80000000u + expected.word) << expected.name;
                // A parent may come from the host or from the library itself, but it has to be
                // registered as well.
                EXPECT_TRUE(AskClass(AskClassId(expected.parent))) << expected.parent;
            }
            // The class is registered but can't be instantiated, so the factory has to answer with
            // null.
            EXPECT_FALSE(ObjectFactory::CreateObject(AskClassId("Quor::AnnotUI::UICompGlue"), 1, nullptr))
                << "abstract";
            EXPECT_EQ(System::L10N::AskLibraries(), std::vector<std::string> { "annotation_dialogs" });
        }
        EXPECT_EQ(AskClasses(), ofHost) << "after unloading";
        EXPECT_TRUE(System::L10N::AskLibraries().empty()) << "after unloading";
    }
}

}

}
