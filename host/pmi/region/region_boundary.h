#pragma once

#include <map>

#include "host/annotation/centerline/region_queries.h"

namespace Quor::PMI {

// One area of an arbitrary region: faces, a loop of curves, or the side of that loop on the faces where the point is.
struct RegionArea {
    std::vector<Tag> faces, curves;
    Tag point = NULL_TAG;
};

// What a region is made from. It holds only the objects that its type uses.
struct RegionDefinition : Annot::AnnotationDetails {
    Annot::RegionType type = Annot::RegionType::rectangular;
    double width = 0, height = 0, outerDiameter = 0, innerDiameter = 0;

    Tag origin = NULL_TAG;
    int anchor = Annot::anchorTopLeft;

    // The wall of a cylindrical region; else they give the orientation, in place of the annotation's plane.
    std::vector<Tag> faces;
    bool conformsToFaces = false;

    Tag startPoint = NULL_TAG, endPoint = NULL_TAG;
    std::vector<RegionArea> areas;

    // For each of them that lies in the assembly around the region's part: the component that showed that part.
    std::map<Tag, Tag> seenFrom;

    std::vector<Tag> AskObjects() const;

    // With what the occurrences among them show, which is what moves and dies.
    void VisitObjects(const std::function<void(Tag)>& visit) const override;
    bool HasLostObject() const;

    // In the space of the region's part.
    Headless::Shape ShapeOf(Tag object) const;
    std::vector<Headless::Shape> ShapesOf(const std::vector<Tag>& objects) const;

    // Its curves, when its plane has these axes; none when the input gives no region.
    std::vector<Headless::Shape> FindBoundary(const Math::Matrix3& planeAxes) const;
};

}
