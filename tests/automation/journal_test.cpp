#include <gtest/gtest.h>

#include "host/automation/builder_base.h"
#include "host/automation/interface_registry.h"
#include "host/math/points_and_matrices.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"
#include "host/system/failing_calls.h"
#include "tests/support/faults.h"

namespace Quor {

namespace {

class Door : public JAX_BASE_BUILDER {
    OM_CLASS(Door, JAX_BASE_BUILDER)
public:
    VALUE(UString, Sign);
};
OM_SCHEMA(Door, OM::ModelClass);

struct Radio : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Radio";

    int Tune(double frequency, const UString& station)
    {
        return CallForCode(
            "Tune", [&] { return frequency > 0 ? 0 : 7; }, frequency, station);
    }
    void SwitchOn(OM::Object* room)
    {
        Call(
            "SwitchOn",
            [] {
                Journalled<Radio>().Tune(1, "inner");
                JAM_write_comment("inner");
            },
            room, true, Math::Point3 { 0, 1.5, -2 }, std::vector<int> { 1, 2 });
    }
    CREATOR(CreateDoor);
    OPERATION(Door, SetSign);
};

struct Oven : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Oven";
};

JAM::InterfaceRegistrant<Radio> s_radio;

std::vector<std::string> Lines()
{
    std::vector<std::string> lines;
    for (const JAM::JournalEntry& entry : JAM::GetJournal())
        lines.push_back(entry.GetText());
    return lines;
}

TEST(Journal, HoldsEachCallOnceAsAReadableLine)
{
    OM::Object* room = OM::NewObject<Door>();
    EXPECT_EQ(Journalled<Radio>().Tune(98.5, "the \"best\""), 0);
    Journalled<Radio>().SwitchOn(room);
    JAM_write_comment("%d stations", 2);
    Unjournalled<Radio>().SwitchOn(nullptr);

    EXPECT_EQ(Lines(),
        (std::vector<std::string> {
            "OrvoOpen.Radio.Tune(98.5, \"the \\\"best\\\"\")",
            "OrvoOpen.Radio.SwitchOn(Door#" + std::to_string(room->GetTag()) + ", true, (0, 1.5, -2), [1, 2])",
            "// 2 stations",
        }));
}

TEST(Journal, HoldsAUsersChangeOfAProperty)
{
    Door* door = OM::NewObject<Door>();
    door->SetProperty("Sign", "closed");
    door->SetProperty("sign", "open", true);
    EXPECT_EQ(Lines(), std::vector { "Door.Sign(" + JAM::DescribeObject(door->GetTag()) + ", \"open\")" });
}

TEST(Journal, WritesNothingWhilePausedOrOff)
{
    {
        JAM::JournalPauser pauser;
        pauser.Pause();
        pauser.Pause();
        JAM_pause_recording();
        JAM_unpause_recording();
        EXPECT_FALSE(JAM_is_recording());
        Journalled<Radio>().Tune(1, "paused");
    }
    JAM_set_recording(false);
    JAM_write_comment("off");
    EXPECT_TRUE(Lines().empty());

    JAM_set_recording(true);
    EXPECT_TRUE(JAM_is_recording());
}

TEST(Interfaces, AreFoundByNameAndClassWhileTheyAreRegistered)
{
    EXPECT_THROW(JAM::ClassInitializer::GetJournalledInterface<Oven>("OrvoOpen.Oven"), Error::Severe);
    {
        const JAM::InterfaceRegistrant<Oven> registrant;
        EXPECT_NE(JAM::ClassInitializer::GetJournalledInterface<Oven>("OrvoOpen.Oven"), nullptr);
        EXPECT_THROW(JAM::ClassInitializer::GetJournalledInterface<Radio>("OrvoOpen.Oven"), Error::Severe);
    }
    EXPECT_THROW(JAM::ClassInitializer::GetUnjournalledInterface<Oven>("OrvoOpen.Oven"), Error::Severe);
}

TEST(Interfaces, CallTheBuildersMember)
{
    Door* door = OM::NewObject<Door>();
    Journalled<Radio>().SetSign(door, "open");
    EXPECT_EQ(door->GetSign(), "open");
    EXPECT_EQ(Lines(),
        std::vector<std::string> { "OrvoOpen.Radio.SetSign(Door#" + std::to_string(door->GetTag()) + ", \"open\")" });
}

TEST(Interfaces, CreateBuildersByTheFunctionRegisteredForIt)
{
    JAX_BASE_BUILDER* builder = nullptr;
    Tests::ExpectFault("No CreatorRegistrant has the name OrvoOpen.Radio.CreateDoor");
    EXPECT_EQ(Journalled<Radio>().CreateDoor(0, 0, &builder), 1);
    const JAM::CreatorRegistrant registrant("OrvoOpen.Radio", "CreateDoor", [](Tag, Tag, JAX_BASE_BUILDER** made) {
        *made = OM::NewObject<Door>();
        return 0;
    });
    EXPECT_EQ(Journalled<Radio>().CreateDoor(0, 0, &builder), 0);
    EXPECT_NE(builder, nullptr);
}

TEST(Interfaces, FailOnceOnRequest)
{
    Headless::FailNextCall("OrvoOpen.Radio", "Tune", 690029);
    Headless::FailNextCall("OrvoOpen.Radio", "SwitchOn", 42);
    EXPECT_EQ(Journalled<Radio>().Tune(1, ""), 690029);
    EXPECT_EQ(Journalled<Radio>().Tune(1, ""), 0);
    EXPECT_THROW(Journalled<Radio>().SwitchOn(nullptr), Error::Severe);
    EXPECT_NO_THROW(Journalled<Radio>().SwitchOn(nullptr));
}

}

}
