#pragma once

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"

namespace Quor::Annot {

// An instance of a custom symbol of the library.
class BaseCustomSymbolBuilder : public GlueBuilder {
    OM_CLASS(BaseCustomSymbolBuilder, GlueBuilder)
public:
    // Whose settings count: 0 the current ones, 1 those of the definition.
    VALUE(int, AnnotationPreference);
    VALUE(int, GeometryPreference);

    // The symbol of a file has no name. Raises when it can't be opened.
    void SetMasterSymbol(const UString& name, const UString& path);

    int Commit() override;

protected:
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override { return m_texts; }
    Math::Point2 AskSize() const override { return m_size; }
    bool IsComplete() const override { return !m_master->path.empty(); }

private:
    OM::Field<MasterSymbol> m_master { this };
    OM::Field<std::vector<TEXT_lines_s>> m_texts { this };
    OM::Field<Math::Point2> m_size { this };
};

}
