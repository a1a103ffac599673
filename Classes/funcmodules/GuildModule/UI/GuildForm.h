#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"

// Name, city and notice of a guild: to found one, and to change it.
class GuildForm : public AbstractDialog {
public:
    void UpdateCityInfo(int areaId);

protected:
    static const LayoutBinding members;
    void _beforeShow() override;
    void _afterClose() override;
    void setName(std::string_view name);
    void setInfo(std::string_view notice);
    void forgetCity();
    const std::string& name() const { return name_; }
    const std::string& notice() const { return notice_; }
    int city() const { return city_; }
    // If something is missing, a warning stands beside it for a moment.
    bool isComplete();

private:
    void typed(engine::Object* payload);
    void pressInputName();
    void pressInputCity();
    void pressInputInfo();

    engine::Weak<engine::Label> tfName, tfCity, tfInfo;
    engine::Weak<engine::Node> nameDefault, cityDefault, alertGroup_name, alertGroup_city, alertGroup_info;
    std::string name_, notice_;
    int city_ = 0;
};
