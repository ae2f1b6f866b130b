// An attribute that another library brings, with a collection, a builder and a field of its own.

#include "host/object_model/schema.h"
#include "tests/attribute/attribute_test.h"
#include "tests/support/faults.h"

namespace Quor::Tests {

namespace {

constexpr const char* tightening = "tightening_attribute";
constexpr PMI_PMIATTR__value_type_t lubrication { PMI_PMIATTR_last + 1 };

struct TighteningCollection : JAM::Interface {
    static constexpr const char* interfaceName = "Sibling.TighteningCollection";

    CREATOR(CreateTighteningBuilder);
};

const JAM::InterfaceRegistrant<TighteningCollection> s_collection;

}

class TighteningBuilder : public PMI::PmiAttributeBuilder {
    OM_CLASS(TighteningBuilder, PMI::PmiAttributeBuilder)
public:
    TighteningBuilder() { DeclareField<lubrication>("Lubrication"); }

private:
    const char* AskSystemClass() const override { return tightening; }
};

class TighteningDialog : public PMIUI::UICompPmiAttribute {
    OM_CLASS(TighteningDialog, PMIUI::UICompPmiAttribute)
protected:
    std::optional<Kind> GetKind() const override
    {
        return Kind { StartAttributeBuilder<&TighteningCollection::CreateTighteningBuilder>, "Tightening", "Settings" };
    }
    std::vector<Field> GetFields() const override
    {
        return { { m_lubrication, lubrication, "Lubrication", Field::leadingList } };
    }

private:
    OM_CHILD(UICOMP_string, m_lubrication);
};

// Its member doesn't bear the name of the builder's property.
class MisspeltDialog : public PMIUI::UICompPmiAttribute {
    OM_CLASS(MisspeltDialog, PMIUI::UICompPmiAttribute)
protected:
    std::optional<Kind> GetKind() const override
    {
        return Kind { StartAttributeBuilder<&TighteningCollection::CreateTighteningBuilder>, "Tightening", "Settings" };
    }
    std::vector<Field> GetFields() const override { return { { m_lubricant, lubrication, "Lubrication" } }; }

private:
    OM_CHILD(UICOMP_string, m_lubricant);
};

class UnregisteredMemberDialog : public MisspeltDialog {
    OM_CLASS(UnregisteredMemberDialog, MisspeltDialog)
protected:
    std::vector<Field> GetFields() const override { return { { m_lubrication, lubrication, "Lubrication" } }; }

private:
    OM_CHILD(UICOMP_string, m_lubrication);
};

OM_SCHEMA(TighteningBuilder, OM::ModelClass);
OM_SCHEMA(MisspeltDialog, OM::Dialog, OM_ATTRIBUTE(0, m_lubricant));
OM_SCHEMA(UnregisteredMemberDialog, OM::Dialog);
OM_SCHEMA(TighteningDialog, OM::Dialog, OM_ATTRIBUTE(0, m_lubrication));

namespace {

const JAM::CreatorRegistrant s_creator(
    TighteningCollection::interfaceName, "CreateTighteningBuilder", &PMI::CreateAttributeBuilder<TighteningBuilder>);

class SiblingLibrary : public AttributeTest {
protected:
    const SMSP::AttributeClassRegistrant offered { { .name = tightening,
        .objectClass = &SMSP_ATT::ThisClassId,
        .code = SMSP_ATT_code_t { 1001 },
        .type = PMI_type_t { 1001 },
        .fields = SMSP::AttributeFields({ { .type = lubrication, .options = { "Dry", "Oiled" } } }) } };
};

TEST_F(SiblingLibrary, BringsAnAttributeWithAFieldOfItsOwn)
{
    const PMIUI::AttributeDialogRegistrant opened(tightening, PMIUI::AttributeDialogFactory<TighteningDialog>::Create);

    OpenUserDefined(tightening);
    user.Choose(Inside("m_lubrication"), "Oiled");
    ANNOT_annotation* note = Finish();
    EXPECT_EQ(Shown(note), TEXT_lines_s { "Oiled" });

    user.Open("Quor::Tests::TighteningDialog", note);
    EXPECT_EQ(Read("m_lubrication"), "Oiled");
}

TEST_F(SiblingLibrary, HearsOfAControlThatWouldLoseItsInput)
{
    EXPECT_FALSE(user.Open("Quor::Tests::MisspeltDialog"));
    const char* const message = "The builder of Quor::Tests::MisspeltDialog lacks the property of m_lubricant";
    EXPECT_NE(TakeMessages().back().find(message, 0), UString::npos);

    ExpectFault("OM_SCHEMA lacks the member Quor::Tests::UnregisteredMemberDialog::m_lubrication");
    ExpectFault("internal error");
    EXPECT_FALSE(user.Open("Quor::Tests::UnregisteredMemberDialog"));
}

}

}
