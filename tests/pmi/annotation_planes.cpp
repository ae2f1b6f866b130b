#include "host/part/parts.h"
#include "host/pmi/pmi_root.h"

namespace Quor::PMI {

namespace {

TEST(PlaneLock, IsKeptByThePart)
{
    EXPECT_FALSE(GetRootOfPart(NULL_TAG));
    const Tag bracket = Headless::CreatePart("bracket");
    const Tag bolt = Headless::CreatePart("bolt");
    auto* plane = OM::NewObject<Root>();

    GetRootOfPart(bracket)->GetAnnotationPlaneData()->SetPlaneToLock(plane->GetTag());
    AnnotationPlaneData* data = GetRootOfPart(bracket)->GetAnnotationPlaneData();
    EXPECT_EQ(data->GetPlaneToLock(), plane->GetTag());
    EXPECT_TRUE(data->IsLockPlaneSpecified());
    EXPECT_FALSE(GetRootOfPart(bolt)->GetAnnotationPlaneData()->IsPlaneLocked());

    OM_delete_object(plane);
    EXPECT_FALSE(data->IsLockPlaneSpecified());
    data->SetSectionPlaneInUse(true);
    EXPECT_TRUE(data->IsLockPlaneSpecified());
}

}

}
