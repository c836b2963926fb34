// What ContentBundleManager returns for a load that ends on a later frame: ask IsDone() each frame.
#pragma once

#include "engine/objects/SceneObject.h"

#include <string>

namespace ContentBundles
{
class ContentBundleLoadOperation
{
public:
    virtual ~ContentBundleLoadOperation() = default;
    virtual bool IsDone() const { return isDone_; } // also when it has failed
    bool Update() const { return !IsDone(); }       // true: it goes on

private:
    friend class ContentBundleManager;
    bool isDone_ = false;
};

using ContentBundleLoadManifestOperation = ContentBundleLoadOperation;
using ContentBundleLoadLevelOperation = ContentBundleLoadOperation;

class ContentBundleLoadAssetOperation : public ContentBundleLoadOperation
{
public:
    virtual SceneObject* GetAsset() const = 0; // the template, to be copied; null before the end, and when there is none
};

// A template out of a bundle.
class ContentBundleLoadAssetOperationFull : public ContentBundleLoadAssetOperation
{
public:
    SceneObject* GetAsset() const override;

private:
    friend class ContentBundleManager;
    std::string m_AssetName; // "" until its bundle is open
};

// A template that is at hand already, for those who try a screen without packing it.
class ContentBundleLoadAssetOperationSimulation : public ContentBundleLoadAssetOperation
{
public:
    explicit ContentBundleLoadAssetOperationSimulation(SceneObject* simulatedObject) : m_SimulatedObject(simulatedObject) {}
    bool IsDone() const override { return true; }
    SceneObject* GetAsset() const override { return m_SimulatedObject.Get(); }

private:
    Ref<SceneObject> m_SimulatedObject;
};
}
