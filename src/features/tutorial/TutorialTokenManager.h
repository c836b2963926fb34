// Finds what a step points at when that has no fixed path: the slot with the gift card, the first row that can be used. A step
// names such a search by a token.
#pragma once

#include <string>
#include <string_view>

class SceneObject;

class TutorialTokenManager
{
public:
    // Paths begin beside `trans`. Null for a token that is none, and while there is nothing to point at.
    SceneObject* GetNode(std::string_view token, const std::string& targetNodeName, const SceneObject* trans) const;
    static bool IsToken(std::string_view token);
};
