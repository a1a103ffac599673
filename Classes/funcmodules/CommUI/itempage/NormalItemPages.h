#pragma once

#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"

// The pages that share one layout: a picture, a number, and room for a text or for some values below.

class BuildingNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    engine::Weak<engine::Label> tfSize, tfPros, tfGreen;
};

// A picture without facts.
class PictureItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetInfoGroupVisible(bool visible) override;

protected:
    void _initUI() override;

    engine::Weak<engine::Label> tfSize;
};

class AttributeNewItemPage : public PictureItemPage {
public:
    void SetData(int itemId, int count) override;
};

// Materials and chips, which are described.
class PropsNewItemPage : public AttributeNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;
    void SetInfoGroupVisible(bool visible) override { BaseNewItemPage::SetInfoGroupVisible(visible); }

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Label> tfInfo;
    engine::Weak<engine::Node> valueGroup;
};

// For items that no page knows.
class DefaultNewItemPage : public PictureItemPage {
public:
    void SetData(int itemId, int count) override;
};

// Looks that one has or hasn't: they are not counted.
class SkinItemPage : public PictureItemPage {
public:
    void SetData(int itemId, int count) override;

protected:
    explicit SkinItemPage(float maximum) : maximum_(maximum) {}

private:
    const float maximum_;
};
struct GarageSkinNewItemPage : SkinItemPage {
    GarageSkinNewItemPage() : SkinItemPage(1.5f) {}
};
struct MansionSkinNewItemPage : SkinItemPage {
    MansionSkinNewItemPage() : SkinItemPage(0.7f) {}
};
struct BubbleNewItemPage : SkinItemPage {
    BubbleNewItemPage() : SkinItemPage(1.5f) {}
};
struct AirFlightSkinNewItemPage : SkinItemPage {
    AirFlightSkinNewItemPage() : SkinItemPage(0.7f) {}
};
