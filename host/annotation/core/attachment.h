#pragma once

#include "host/math/points_and_matrices.h"
#include "host/object_model/object_tags.h"

namespace Quor {
class ANNOT_annotation;
struct SELECT_OBJECT_pick_s;
}

namespace Quor::Annot {

// The place where something touches an object, which it follows: an end of a leader, the origin of a text. It stays at
// the same parameter of a curve or face. Of an annotation, an origin follows the origin and a leader the text.
class Attachment {
public:
    Attachment() = default;
    Attachment(Tag object, const Math::Point3& touched);
    explicit Attachment(const SELECT_OBJECT_pick_s& endOfLeader);

    // None once the object died.
    Tag GetObject() const { return TAG_ask_pointer_of_tag(m_object) ? m_object : NULL_TAG; }

    // Had an object, which died, or was a smart point that has lost its own.
    bool IsLost() const;

    const Math::Point3& GetTouchedPoint() const { return m_touched; }

    // How far the place has moved since the last call.
    Math::Vector3 TakeMotion();

    bool operator==(const Attachment&) const = default;

private:
    Math::Point3 FindPlace() const;
    Math::Point3 FindPlaceOnSheet(const ANNOT_annotation& annotation) const;

    Tag m_object = NULL_TAG;
    bool m_isAtText = false;
    double m_u = 0, m_v = 0;  // In the text box, parts of its width and height from the upper left corner
    Math::Point3 m_touched, m_place;
};

}
