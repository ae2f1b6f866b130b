// Mistakes that are easily made in a dialog. Each must be told by its name.

#include "common/builder_start.h"
#include "host/controls/text_field.h"
#include "host/object_model/schema.h"

namespace Mistakes {

using namespace Quor;

struct Collection : JAM::Interface {
    static constexpr const char* interfaceName = "Mistakes.Collection";

    CREATOR(CreateWithoutLicence);
    CREATOR(CreateMisspelt);
    CREATOR(CreateWithoutSchema);
};

struct ForgottenCollection : JAM::Interface {
    static constexpr const char* interfaceName = "Mistakes.ForgottenCollection";

    CREATOR(Create);
};

class BuilderWithoutSchema : public JAX_BASE_BUILDER {
    OM_CLASS(BuilderWithoutSchema, JAX_BASE_BUILDER)
};

int RefuseLicence(Tag, Tag, JAX_BASE_BUILDER**) { throw std::runtime_error("no licence"); }

const JAM::InterfaceRegistrant<Collection> s_collection;
const JAM::CreatorRegistrant s_creators[] {
    { Collection::interfaceName, "CreateWithoutLicence", &RefuseLicence },
    { Collection::interfaceName, "CreateMispelt", &RefuseLicence },
    { Collection::interfaceName, "CreateWithoutSchema", &CreateInPart<BuilderWithoutSchema> },
};

class MemberWithoutAttribute : public UICOMP {
    OM_CLASS(MemberWithoutAttribute, UICOMP)
private:
    OM_CHILD(UICOMP_string, m_forgotten);
};
OM_SCHEMA(MemberWithoutAttribute, OM::Dialog);

#define DIALOG(Name, creator)                                                                                          \
    class Name : public UICOMP {                                                                                       \
        OM_CLASS(Name, UICOMP)                                                                                         \
    public:                                                                                                            \
        void init(OM::MethodicObject*) override { StartBuilder(creator, NULL_TAG, "No builder"); }                     \
    };                                                                                                                 \
    OM_SCHEMA(Name, OM::Dialog)

DIALOG(WithoutLicence, &Collection::CreateWithoutLicence);
DIALOG(MisspeltCreator, &Collection::CreateMisspelt);
DIALOG(ForgottenRegistrant, &ForgottenCollection::Create);
DIALOG(ClassWithoutSchema, &Collection::CreateWithoutSchema);

}
