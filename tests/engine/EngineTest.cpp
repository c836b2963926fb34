/*
 * Makes each witness outside the scene and moves it in once tagged, so its first hook already
 * writes the tag.
 */
#include "tests/engine/EngineTest.h"

COMPONENTS(Witness)

Witness* Witness::New(const std::string& tag, SceneObject* parent)
{
    SceneObject* object = SceneObject::NewOutsideScene(tag);
    auto* made = object->Add<Witness>();
    made->tag = tag;
    object->SetParent(parent);
    return made;
}
