"""What `cross` interrupts: each thing that a player does, from the first town on, as steps of a play."""
hold = "house 12 40;frames 20;"
deeds = {
    "harvest": "house 3 2", "water": "tap 680 205", "pick": "house 9 2", "water-tree": "house 10 2",
    "collect": "house 2 2", "supply": "house 2 2;frames 60;house 2 2", "sow": "do place 520001;house 7 2",
    "buy": "do place 540101;frames 20;carry -250 55;frames 9;press pressOk@2",
    "pave": "do place 540001;frames 20;carry -250 55;frames 9;press pressOk@2",
    "move": hold + "carry -90 -45;frames 9;press pressOk@2",
    "turn": hold + "press pressRotation;frames 9;press pressOk@2",
    "sell": hold + "press pressSell;frames 20;tap btnYes", "store": hold + "press pressRecycle",
    "sell-goods": "press pressStorage;frames 30;tap 208 475;frames 30;press pressSell;frames 9;tap btnYes",
}
level = "do set level %d;frames 30;press pressClose;frames 20;"
build = level % 2 + "do place 530002;frames 20;carry -250 55;frames 9;press pressOk@2"
save = "do layouts;frames 30;tap btnEdit@2;frames 30;drag 568 240 490 279 20;frames 9;press pressSave"
far = "pinch 568 320 400 150 15;frames 30;"
ana = "do open visit 2003;frames 260;"
stage = ana + "drag 700 150 700 520 10;frames 40;tap 600 220;frames 30;"
deeds |= {
    "build": build,
    "build-now": build + ";frames 110;tap 320 300;frames 30;press pressComplete;frames 15;press pressOk",
    "save": save,
    "restore": save + ";frames 60;tap btnYes;frames 40;do layouts;frames 40;press pressRestore;frames 40;"
                      "drag 568 240 438 253 20;frames 20;tap btnOk;frames 30;press pressRestore;frames 20;"
                      "tap btnYes",
    "resident-in": "do open residents;frames 30;tap 566 430;frames 30;press pressShow",
    "resident-out": "do open residents;frames 30;tap 378 170;frames 30;tap 704 144",
    "scenery": "press pressShop;frames 30;tap menu10;frames 30;tap 1000 300;frames 30;press pressBuy",
    "help": ana + "house 1 2;frames 30;tap 697 153",
    "load": ana + "tap 730 180;frames 40;tap 318 230;frames 30;tap 568 135",
    "dance": stage + "tap 697 202",
    "dance-more": stage + "tap 790 310;frames 20;press pressOk",
    "car-level": "do set gold 20000;do open garage;frames 45;drag 900 300 500 300 9;frames 90;drag 900 300 500 300 9;"
                 "frames 90;tap 400 78;frames 30;tap btnGoldUpgrade;frames 15;press pressOk",
    "car-place": "do set diamonds 300;do open garage;frames 45;tap btnCarAddNumber;frames 15;press pressOk",
    "car-pay": "do open lot 1;frames 30;press pressGet",
    "plane-pay": "do open apron 2;frames 30;press pressRewards",
    "plane-learn": "do set gold 90000;do open hangar;frames 45;press pressUpgrade;frames 30;press pressSelectPart;"
                   "frames 30;press ItemDefaultButtonClick;frames 30;press pressSell;frames 30;press pressUpgrade",
    "ship-learn": "do set gold 9000;tap btnTraffic;frames 15;tap btnPort;frames 30;press pressMenuDock;frames 30;"
                  "press pressUpgrade;frames 30;press pressSelectPart;frames 30;press ItemDefaultButtonClick;frames 30;"
                  "press pressSell;frames 30;press pressUpgrade",
    "dock-place": "do set gold 9000;tap btnTraffic;frames 15;tap btnPort;frames 30;press pressMenuDock;frames 30;"
                  "press pressEnter;frames 21;press pressOk",
    "exchange": "press pressExchange;frames 30;tap btnMaterial;frames 15;press pressTarget@3;frames 30;"
                "press pressExhange",
    "port": far + "tap 445 200;frames 20;press pressUnlock;frames 15;press pressOk",
    "bag-sell": "tap btnOther;frames 21;press pressPackage;frames 30;tap subMenu@2;frames 15;press pressSale;"
                "frames 15;tap btnYes",
    "bag-place": "tap btnOther;frames 21;press pressPackage;frames 30;tap subMenu@2;frames 15;press pressPlace;"
                 "frames 30;carry -293 90;frames 9;press pressOk@2",
    "mansion": "do set gold 15000;do open mansion;frames 20;press pressBuyGold;frames 15;press pressOk",
    "prestige": "do open reputation;frames 30;press pressBuy@2;frames 15;press pressOk",
    "outfit": "press pressShop;frames 30;tap menu9;frames 30;tap 680 300;frames 30;press pressBuy",
    "land": "press pressShop;frames 30;tap menu7;frames 30;tap 400 300",
    "stall": "press pressStorage;frames 30;press pressStall;frames 30;tap pointAdd;frames 30;tap 208 475;frames 30;"
             "press pressSell",
    "market": level % 9 + "do set gold 5000;do open orders;frames 30;press pressGotoMarket;frames 45;"
              "press onPressBuyNormal;frames 15;press pressOk",
    "draw": level % 6 + "do set gold 9000;press pressCapsule;frames 30;press pressGet1;frames 40",
    "mail": level % 8 + "press pressSysMsg;frames 45;press pressGet",
    "research": "do set gold 50000;" + level % 8 + "do open study;frames 30;tap BtnAddStudy@2;frames 15;"
                "press pressStudy;frames 15;press pressStartStudy;frames 15;tap btnYes",
    "flowers": "do set guild Sunhill;do set gold 5000;frames 30;do open guild scene;frames 120;do open guild flowers;"
               "frames 21;press pressBuy;frames 15;press pressOk",
    "guild-task": "do set guild Sunhill;frames 30;do open guild scene;frames 120;press pressGuildQuest;frames 45;"
                  "press pressSubmit;frames 15;press pressSell",
    "rename": "do set diamonds 1000;press pressPlayerInfo;frames 45;press pressSetting;frames 20;press pressRenamed;"
              "frames 20;type s;frames 5;press pressSend;frames 15;tap btnYes",
    "week": "do open goals;frames 45;tap 368 284",
    "wish": level % 9 + "do open wishes;frames 45;press pressAdd;frames 30;press pressItem;frames 9;tap btnAdd",
    "grant": level % 9 + "do set everPaid 60;frames 90;press pressClose;frames 20;press pressClose;frames 20;"
             "do open visit 2003;frames 420;press pressWishPool;frames 45;tap btnGift;frames 15;tap btnYes",
    "follow": "do open visit 3001;frames 250;tap btnAttention",
    "help-times": "do set diamonds 1000;do open visit 2003;frames 250;tap btnHelp;frames 20;tap btnBuy;frames 15;"
                  "tap btnYes",
    "mall": level % 7 + "do set gold 20000;" + far + "tap 915 250;frames 20;press pressUnlock",
    "found": "do set gold 90000;do open guild create;frames 30;press pressInputName;frames 20;type Ox;press pressSend;"
             "frames 20;press pressInputInfo;frames 20;type Hi;press pressSend;frames 20;press pressInputCity;"
             "frames 30;press pressOk;frames 20;press pressCreate;frames 15;press pressOk",
    "order": level % 9 + "do set diamonds 300;do open orders;frames 30;press pressOrder;frames 20;"
             "press pressDiamondSend;frames 20;press pressOk",
    "room": "press pressStorage;frames 30;press pressExpand;frames 30;press pressUpgrade",
    "gift": "do set diamonds 900;press pressShop;frames 30;tap menu8;frames 30;tap 540 300;frames 30;press pressSell",
    "feed": "tap btnOther;frames 21;press pressBuildingUpgrade;frames 30;press pressOk@2;frames 21;press pressSelect;"
            "frames 21;tap 400 200;frames 21;press pressSell;frames 60;press pressOk;frames 15;tap btnYes",
    "stand": level % 12 + "do daily done;do set gold 9000;do set land 34;do open stand;frames 120;tap 585 420;"
             "frames 45;press pressPut",
}
# Machines that go out and come home: to a friend's town, to sea, on tour.
visit = "do open visit 2003;frames 200;pinch 568 320 400 150 15;frames 30;"
apron = visit + "drag 900 150 500 400 15;frames 30;tap 885 340;frames 45;press ItemDefaultButtonClick"
park = visit + "tap 735 280;frames 45;tap 250 240"
moor = (visit + "tap 95 250;frames 45;press ItemDefaultButtonClick;frames 30;press pressCrew1;frames 30;tap 300 300;"
        "frames 15;press pressOk;frames 30;press pressPark")
ship = ("pinch 568 320 400 150 15;frames 30;tap 445 200;frames 20;press pressUnlock;frames 15;press pressOk;frames 45;"
        "tap 445 200;frames 20;press pressAcc;frames 15;press pressOk;frames 45;tap btnTraffic;frames 15;"
        "tap btnPort;frames 30;tap btnMenuDock;frames 30;tap btnOption;frames 30;press pressOk")
sail = (ship + ";frames 15;tap btnMenuPort;frames 30;tap btnCrew1;frames 30;tap 300 300;frames 15;press pressOk;"
        "frames 30;press pressSailStart;frames 45;tap btnNormal;frames 25;press pressSail")
lesson = ("do set gold 90000;do set diamonds 900;do set plane 120011;do open hangar;frames 45;press pressFilter;frames 9;press pressBtn_4;"
          "frames 15;press pressUpgrade;frames 30;press pressSelectPart;frames 30;press ItemDefaultButtonClick;"
          "frames 30;press pressSell;frames 30;press pressUpgrade")
terminal = (lesson + ";frames 45;press pressClose;frames 30;press pressClose;frames 90;press pressClose;frames 30;"
            "press pressClose;frames 30;press pressClose;frames 30;pinch 568 320 400 150 15;frames 20;"
            "drag 300 200 300 420 12;frames 30;tap 737 190;frames 20;press pressUnlock;frames 15;press pressOk")
tour = (terminal + ";frames 45;tap 737 190;frames 20;press pressAcc;frames 15;press pressOk;frames 45;do open hangar;"
        "frames 45;press pressFilter;frames 9;press pressBtn_4;frames 15;press pressTour;frames 30;press pressMenuTour;"
        "frames 30;press pressAddNpc;frames 30;tap 240 360;tap 430 360;frames 15;press pressOk;frames 30;press pressGo;"
        "frames 45;tap btnPoint2;frames 15;press pressOk;frames 30;tap btnPoint1;frames 30;press pressGo")
deeds |= {
    "car-advance": "do set gold 20000;do open garage;frames 45;drag 900 300 500 300 9;frames 90;tap 878 78;frames 30;"
                   "tap 438 237;tap 590 237;frames 9;tap btnStageUp;frames 15;press pressOk",
    "car-change": "do open garage;frames 45;press pressFilter;frames 9;press pressBtn_1;frames 15;tap 706 200;"
                  "frames 30;tap 262 165;frames 15;tap btnChange",
    "car-learn": "do set gold 20000;do open garage;frames 45;tap 460 90;frames 30;press pressSelectCar;frames 45;"
                 "tap 960 240;frames 30;press pressAdd;press pressSell;frames 21;tap btnUpgrade",
    "car-park": park, "car-home": park + ";frames 60;tap 735 375;frames 45;press pressGetBack",
    "car-steal": visit + "tap 735 360;frames 45;press pressSteal",
    "plane-advance": "do set gold 90000;do open hangar;frames 45;press pressFilter;frames 9;press pressBtn_0;frames 15;"
                     "press pressLevelUp;frames 30;tap 300 150;tap 450 150;frames 15;press pressLevelUp",
    "plane-change": "do open hangar;frames 45;tap 708 110;frames 30;tap 240 150;frames 15;press pressLevelUp",
    "plane-land": apron,
    "plane-home": apron + ";frames 60;tap 885 415;frames 30;press pressCallBack;frames 15;press pressOk",
    "plane-board": visit + "drag 900 150 500 400 15;frames 30;tap 755 350;frames 45;press pressBoard",
    "ship-moor": moor, "ship-back": moor + ";frames 60;tap 20 405;frames 30;press pressGetBack",
    "ship-ride": visit + "tap 270 310;frames 45;press pressRide", "ship-out": ship, "sail": sail,
    "sail-home": sail + ";frames 600;tap 380 210;frames 40;press pressSailDetail;frames 60;press pressGetRewards",
    "terminal": terminal, "tour": tour, "tour-load": tour + ";frames 45;press pressFillItem;frames 15;press pressOk",
}
inGuild = "do set guild %s;frames 30;do open guild scene;frames 120;"
atStand = level % 12 + "do daily done;do set gold 9000;do set diamonds 900;do set land 34;do open stand;frames 120;"
deeds |= {
    "guild-water": inGuild % "Sunhill" + "do open guild water;frames 30;press pressWater;frames 15;press pressOk",
    "guild-reward": "do set diamonds 500;" + inGuild % "Sunhill" + "press pressRewardsQuest;frames 30;"
                    "press pressPublish;frames 15;press pressOk",
    "guild-places": "do set diamonds 500;" + inGuild % "Sunhill" + "do open guild members;frames 30;"
                    "press pressNumberAdd;frames 15;press pressOk",
    "guild-fleet": inGuild % "Sunhill" + "do open guild sail;frames 45;press pressSignUp",
    "guild-dance": inGuild % "Sunhill" + "do open guild partner;frames 20;press pressCloseAction",
    "guild-quit": inGuild % "Harbour" + "press pressAvatar;frames 45;press pressQuit;frames 15;press pressOk",
    "stand-scenery": atStand + "press pressLib;frames 45;tap 280 300;frames 30;press pressBuy",
    "stand-code": atStand + "press pressVisitSet;frames 30;press pressOK;frames 30;press press7;frames 5;press pressOk",
}
quest = "tap 58 488;frames 60;press pressSkip;frames 75;press pressGet0;frames 15;press pressOk"
horn = "do set diamonds 500;do open chat 2;frames 45;press pressPaoPao;frames 45;tap 450 400;frames 20;press pressOk;"
day = level % 8 + ("do daily next;leave;frames 3;return;frames 120;press pressNext;frames 40;press pressNext;frames 40;"
                   "press pressClose;frames 45;")
deeds |= {
    "quest-pay": quest,
    "quest-take": quest + ";frames 40;press pressGetRewards;frames 25;press pressOk",
    "quest-talk": "tap 58 488;frames 60;press pressSkip",
    "quest-see": "do open quest 300004;frames 60;press pressSkip",
    "daily": day + "press pressGet", "sign": day + "press pressGet;frames 40;press pressClose;frames 45;press pressGet",
    "recharge": "do open rewards;frames 30;press pressRecharge;frames 45;press pressItem",
    "month": "do open rewards;frames 30;press pressRecharge;frames 45;press pressMCBuy",
    "draw-hammer": level % 6 + "do set diamonds 500;press pressCapsule;frames 30;tap 555 532;frames 9;press pressGet1;"
                               "frames 40",
    "draw-daily": level % 6 + "do set gold 500;press pressCapsule;frames 30;tap 840 532;frames 9;press pressDailyGet;"
                              "frames 40",
    "mail-clear": level % 8 + "press pressSysMsg;frames 45;press pressMail;frames 15;press pressOk",
    "help-work": "do open visit 2002;frames 200;house 3 2;frames 20;press pressHelp",
    "join": "do set gold 20000;do open community;frames 60;tap 230 305;frames 30;press pressJoin",
    "bid": "do set gold 50000;do open community;frames 60;tap 230 305;frames 30;press pressJoin;frames 20;"
           "press pressOk;frames 20;press pressIncrease;frames 30;tap 568 330;frames 5;press pressOk",
    "vote": "do open community;frames 60;tap 230 460;frames 30;press pressVote1",
    "bottle": "do open bottle;frames 30;press pressGet;frames 90;press pressAdd",
    "bottles": level % 12 + "do set gold 20000;do open bottle;frames 30;press pressGetMore",
    "say": level % 12 + "do open chat 2;frames 45;press pressTextField;type hello;press pressSend",
    "horn": level % 12 + horn + "frames 30;press pressClose@1;frames 30;press pressTextField;type hello;"
                                "press pressSend",
}
# Inside the first mall, past the news that the first player of a process reads there.
mall = (level % 7 + "do set gold 20000;do set diamonds 300;do set hearts 200;do hurry 60;pinch 568 320 400 150 15;frames 30;"
        "tap 915 250;frames 20;press pressUnlock;frames 45;press pressClose;frames 45;do set goods %d;do open mall 1;"
        "frames 90;tap 890 65;frames 30;")
take = "drag 550 225 550 225 40;frames 50;tap 550 225;frames 20;"
grown = "do set praise 20;frames 30;" + "press pressClose;frames 30;" * 6
deeds |= {"mall-" + name: mall % goods + deed for name, goods, deed in (
    ("goods", 0, "do open mallShop;frames 30;tap 440 300;frames 21;press pressSell"),
    ("serve", 90, "press pressStart"),
    ("shelf", 0, "do open mallShop;frames 30;tap menu2;frames 15;tap 440 300;frames 30;drag 515 200 400 280 8;"
                 "frames 12;press pressOk@2"),
    ("skin", 90, grown + "do open mallShop;frames 30;tap menu4;frames 15;tap 440 300;frames 30;"
                         "drag 550 225 660 435 8;frames 12;press pressOk@2"),
    ("lamp", 0, "do open mallBag;frames 30;press pressPlace;frames 30;drag 568 255 860 400 8;frames 12;press pressOk"),
    ("move", 0, take + "drag 550 225 420 300 8;frames 12;press pressOk;frames 9;press pressSave"),
    ("sell", 0, take + "press pressSell;frames 15;tap btnYes"),
    ("grow", 0, "tap 790 215;frames 20;press pressUnlock"),
    ("upgrade", 0, "do open shelf 1;frames 30;press pressUpgrade;frames 30;press pressUpgrade"),
    ("builder", 0, "do open shelfQueues;frames 30;press pressUnlock;frames 21;press pressOk"),
    ("letters", 0, "press pressHeatCall;frames 24;press exchange"),
    ("guest", 90, grown + "press pressChallenge;frames 24;tap btnChallenge"))}
