#pragma once

#include <tuple>

#include "host/automation/builder_base.h"

namespace Quor::Portico {

// Objects in an order that the user has given them.
struct OrderList {
    UString name;
    std::vector<Tag> elements;

    bool operator==(const OrderList&) const = default;
    auto GetJournalParts() const { return std::tuple(name, elements); }
};

// Keeps saved orders.
class IOrderStore {
public:
    virtual ~IOrderStore() = default;

    // A new one, or new elements for the one of that name.
    virtual void SaveOrder(const OrderList& order) = 0;
};

}

namespace Quor::PMI {

// How the part navigator lists the model views of a part.
class ModelViewOrders : public OM::TaggedObject {
    OM_CLASS(ModelViewOrders, OM::TaggedObject)
public:
    enum SortMethod { byCreation = 0, byName = 1, byNameReversed = 2, explicitOrder = 3, sortMethodCount };

    // Made on first use; none for what is no part.
    static ModelViewOrders* Of(Tag part);

    // -1 when the name is free.
    int FindSaved(const UString& name) const;

    // The manager of the saved orders comes with the first of them, and stays.
    OM::Field<bool> hasManager { this };
    OM::Field<std::vector<Portico::OrderList>> saved { this };
    OM::Field<Portico::OrderList> current { this };

    // Empty while no saved order is applied.
    OM::Field<UString> activeName { this };

    // The part's own stays recorded while an explicit order is the active method.
    OM::Field<int> activeSortMethod { this }, recordedSortMethod { this };
};

int GetActiveSortMethod(Tag part);
void SetActiveSortMethod(Tag part, int method);

// By the active method. An explicit order leaves out the views that are gone, and lists new ones last.
std::vector<Tag> AskOrderedModelViews(Tag part);

// The orders change in the part at once, so there is nothing to commit.
class ExplicitOrderBuilder : public JAX_BASE_BUILDER, public Portico::IOrderStore {
    OM_CLASS(ExplicitOrderBuilder, JAX_BASE_BUILDER)
public:
    void SaveOrder(const Portico::OrderList& order) override;
};

}

namespace Quor::PMI::ExplicitOrderUtils {

// The position of the saved order, -1 when the name is free.
int CheckIfOrderNameExists(Tag part, const UString& name);

// At least two, none empty, no name twice.
bool AreEntriesEligibleForOrdering(const std::vector<UString>& names);

}

namespace Quor {

// The row "Model Views" of the part navigator, whose children are the views of its part. It goes with that.
class MVNAV_root_node : public OM::TaggedObject {
    OM_CLASS(MVNAV_root_node, OM::TaggedObject)
public:
    static MVNAV_root_node* Create(Tag part);

    // As they were at the last refresh, without those that are gone; none while it is collapsed.
    std::vector<Tag> GetChildren() const;
    void Refresh();

    // An order is named as active, or the current one is not that of the views' creation.
    bool HasAppliedOrder() const;

    OM::Field<bool> isExpanded { this };

    // Whether the order shown is a saved one, and whether the row says so.
    OM::Field<bool> hasSavedOrder { this }, showsOrder { this };

private:
    OM::Field<std::vector<Tag>> m_children { this };
};

}

namespace Quor::PMINAV {

// The views of the displayed part that show the PMI, in the navigator's order.
std::vector<Tag> PMINAV_ListOfModelViews(Tag pmi);

// The view becomes the work view, with the PMI in its middle.
void PMINAV_NavigateToPmiInModelView(Tag pmi, Tag view);

}
