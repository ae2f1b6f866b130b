#pragma once

namespace Quor {
class ANNOT_annotation;
class UICOMP;
class UICOMP_button;
}

namespace Quor::AnnotUI {

// Gives the on-screen dialogs their edit-wrench button.
class IEditWrenchUtil {
public:
    virtual ~IEditWrenchUtil() = default;

    // A registered button that no on-screen dialog holds yet, else a new one, which the dialog takes over.
    virtual UICOMP_button* GetEditWrenchButton() const;
};

// The dialog behind the edit-wrench buttons.
class IEditWrenchService {
public:
    virtual ~IEditWrenchService() = default;

    // The dialog takes the button over.
    virtual void RegisterEditWrenchClient(UICOMP_button* button) = 0;

    virtual void SetMB2FocusOnEditWrench() = 0;
};

// Ties the handles of a dialog to the view of its annotation.
class IViewDependencyConfig {
public:
    virtual ~IViewDependencyConfig() = default;

    // The dialog's view becomes the annotation's first view, none when it depends on no view; without an annotation the
    // work view.
    virtual void ConfigureUIFW(UICOMP* dialog, ANNOT_annotation* annotation);
};

}
