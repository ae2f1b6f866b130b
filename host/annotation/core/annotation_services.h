#pragma once

#include <map>
#include <vector>

#include "host/object_model/tagged_object.h"

namespace Quor {
class ANNOT_annotation;
struct INFER_PT_data_s;
}

namespace Quor::Math {
struct Point3;
}

namespace Quor::Annot {

// What stands behind an annotation and changes the rules for it, such as a sketch or a feature. Its classes mix in the
// helper services below.
class Context : public OM::TaggedObject {
    OM_CLASS(Context, OM::TaggedObject)
public:
    enum Type {
        featureParameter = 1,
        sketch = 2,
        featureDimension = 3,
        freePlane = 7,
        assemblyMeasure = 9,
        featurePmi = 11,
        revision = 12,
    };

    OM::Field<Type> type { this };
};

// Own origin rules of an annotation type.
class IOriginHelperService {
public:
    virtual ~IOriginHelperService() = default;
    virtual bool AcceptObject(Tag annotation, Tag object) = 0;
    virtual Tag CreateSnapPoint(int snapType, Tag object, const Math::Point3& position, Tag annotation) = 0;
    virtual void ListSelectableTypes(std::vector<int>& nonModellingTypes) = 0;

    // Object on which the terminator ends instead, 0 to keep the picked one.
    virtual Tag AskTerminatorObject(Tag object) = 0;
};

// Says which annotations get the origin tool; without it all do.
class IOriginToolService {
public:
    virtual ~IOriginToolService() = default;
    virtual bool AllowsOriginTool(Tag annotation) = 0;
};

// Own rules of an annotation type for the ends of its leaders.
class ILeaderHelperService {
public:
    virtual ~ILeaderHelperService() = default;
    virtual bool ResolveTerminator(
        Tag annotation, Tag picked, const Math::Point3& at, Tag& object, Math::Point3& point) = 0;
    virtual Tag CreateTerminatorPoint(const INFER_PT_data_s* snap) = 0;
};

// Own rules of an annotation type for its associated objects.
class IAssociatedObjectService {
public:
    virtual ~IAssociatedObjectService() = default;
    virtual bool CanRemove(Tag annotation, Tag object) = 0;
};

// Says from which labels settings may be inherited.
class ILabelInheritHelperService {
public:
    virtual ~ILabelInheritHelperService() = default;
    virtual bool Accepts(Tag candidate) = 0;
};

// What the PMI library does for annotations; it registers its implementation when it loads.
class PMIServices {
public:
    virtual ~PMIServices() = default;

    // None when the PMI library is absent.
    static PMIServices* AskPMIServices();

    static void Register(PMIServices* services);

    enum Operation { listingAsMatch = 9, smashing = 34, replacing = 39 };
    virtual bool IsOperationAllowed(Tag object, Operation operation) = 0;

    virtual void NotifyKeystroke(Tag annotation) = 0;

    // For the annotation library itself

    // A builder made for PMI has created it.
    virtual void AddPmi(Tag annotation) = 0;

    // A builder has written its values into this display instance.
    virtual void NotifyEdit(ANNOT_annotation& annotation) = 0;

    virtual bool IsInherited(Tag annotation) const = 0;

    // It follows one of another part, and can only be changed there.
    virtual bool IsLinkedCopy(Tag annotation) const = 0;

    // Annotations on top of each other, the lowest first.
    virtual std::vector<Tag> AskStack(Tag annotation) const = 0;

    // The component as which the user sees the work part, 0 outside of design in context.
    virtual Tag AskShownWorkPart() const = 0;

    // Others of its stack take its place meanwhile.
    virtual bool IsSuppressed(Tag annotation) const = 0;
};

class Utils {
public:
    // Geometry behind leader targets.
    static void ExtractGeomFromObjects(Tag annotation, const std::vector<Tag>& objects, std::vector<Tag>& geometry);

    // A point through which a pipe or a cable runs.
    static bool IsRoutingPoint(Tag object);

    // A symbol that marks where a revision has changed the drawing.
    static bool IsChangeSymbol(Tag annotation);

    // A host setting, true by default.
    static bool IsParallelToScreenLeaderEnabled();
};

// Knows the annotations that stand in tables, and which of them the user may still move with the origin tool.
class TableManager : public OM::TaggedObject {
    OM_CLASS(TableManager, OM::TaggedObject)
public:
    // None before the first table has a member.
    static const TableManager* Find();

    static void AddMember(Tag annotation, bool allowsOriginTool);

    bool IsMember(Tag annotation) const { return m_members->contains(annotation); }
    bool AllowsOriginTool(Tag member) const { return m_members->at(member); }

private:
    OM::Field<std::map<Tag, bool>> m_members { this };
};

// Mirrored annotations give no helplines and can be neither smashed nor replaced.
class Mirror {
public:
    static bool IsMirrored(Tag annotation);
};

}

namespace Quor::ModlFeature {

// A dimension of a feature that stands in the model as an annotation; the feature says what it shows.
bool IsFeatureDimension(Tag annotation);

// One through which the user changes the feature.
bool IsActiveFeatureDimension(Tag annotation);

}
