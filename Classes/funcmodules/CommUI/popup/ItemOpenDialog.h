/*
 * Declares the dialog that asks for a number of gift boxes. Its buttons and thumb all act on one
 * QuantitySlider, which holds the chosen number; the dialog itself keeps only the gifts.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/CommUI/quantity/QuantitySlider.h"
#include "engine/draw/Label.h"
#include "protocol/Items.records.h"

// Asks how many gift boxes of a kind to open.
class ItemOpenDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ItemOpenDialog; }

    // Copies the record, so the caller's may go away. It is needed before every showing, because
    // closing empties the copy.
    void setData(const PelkoProtocol::AcceInfo& gifts) { gifts_ = gifts; }  // then `show(true)`

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void pressReduce() { slider_.reduce(); }
    void pressAdd() { slider_.add(); }
    void pressOpen();
    void pressDetail();
    // Handed to the slider as its callback in _initUI.
    void _updateOpenNum();

    engine::Weak<engine::NineSlice> sliderRuler, sliderBar;
    engine::Weak<engine::Button> sliderThumb, btnOpen;
    engine::Weak<engine::Label> name, tfNumber, tfOpenNum;
    engine::Weak<engine::Node> imgNormalHolder;
    QuantitySlider slider_;
    ItemIcon picture_;
    PelkoProtocol::AcceInfo gifts_;
};
