#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "Classes/funcmodules/CommUI/quantity/QuantitySlider.h"
#include "engine/draw/Label.h"

// Shows one exchange and asks how often the player wants to make it.
class ExchangeConfirmDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ExchangeConfirmDialog; }

    void showDialog(int id, int type);

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getExchangeBtnPos();

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void _sliderValueChanged();
    void pressReduce() { slider_.reduce(); }
    void pressAdd() { slider_.add(); }
    void pressExhange();
    int left() const;  // how often a limited offer can still be taken

    engine::Weak<engine::Label> name, tfInfo, tfNum;
    engine::Weak<engine::Node> contentHolder, tfInfoTimesOut, tfInfoWeekTimesOut, tfInfoMaterialLack,
        numSelectGroup, sliderGroup;
    engine::Weak<engine::NineSlice> sliderRuler, sliderBar;
    engine::Weak<engine::Button> sliderThumb, btnExchange;
    engine::Weak<NewItemPage> page_;
    QuantitySlider slider_;
    int id_ = 0, type_ = 0, limit_ = 0;
};
