/*
 * Turns compact lists of names into two groups of asset paths: one for the first minutes of the
 * game, and one for the time after them. `each` expands a string of names into paths, and `figure`
 * uses it for animations that consist of two files. The lists `paths` and `later` are put together
 * from these calls when the module loads, and `files` then hands each list to `group` under its
 * own name. The names go into the paths exactly as typed, so they have to match the files in
 * spelling and case, including the Chinese ones.
 */
import { group } from './table';

/**
 * Splits `names` at single spaces, so a name can't contain a space, and a double space would add a
 * path with an empty name. A name may contain slashes: `task/renwuwancheng` in `ui/effect` with
 * the ending `/` becomes `assets/res/ui/effect/task/renwuwancheng/`, which is a folder and not a
 * file. All names of a call share one ending. That is why `city` and `dashijie` need two calls,
 * although both are in `ui/homeCity`: the first is a JPG, the second a PNG. Callers that compute
 * their names have to join them with spaces first, as for `talisman_default_1` to
 * `talisman_default_5`.
 */
const each = (folder: string, names: string, ending = '.png') =>
  names.split(' ').map(name => `assets/res/${folder}/${name}${ending}`);

/** Files that players need in the first minutes. They are downloaded during the first fight. */
const paths = [
  ...each('animator', 'avatar_1 weapon_sword avatar_2 weapon_fan', '/'),
  ...each('ui/effect', 'djts yindao_shou xiaoshouzhi02 effect_ability/zlts/zlts vorndoulitisheng', '/'),
  ...each('ui/yingdao', 'npc_nv_5'),
  ...each('bg', 'start_bg'),
  ...each('ui/common', 'qt_1 qt_2 qt_3 qt_4 eq_0 eq_1 eq_2 eq_3 eq_4 eq_5 eq_6 eq_7 eq_10'),
  ...each('icon/item', 'sword_1 helmet_1 armor_1 belt_1 boots_1 chest_1 potion gift ore jade lotus chest_3'),
  ...each('ui/role', 'role_equip_bg'),
  // Background of the plan
  ...each('ui/target/bg', 'bg_1'),
  // Slots for the spirit's equipment
  ...each('ui/common', 'wantedTreasure_bg_0 wantedTreasure_bg_1 wantedTreasure_bg_2'),
  ...each('ui/common', 'wantedTreasure_bg_7 wantedTreasure_bg_8'),
  ...each('ui/common', 'co_bg_1'),
  ...each('icon/func', 'func_winged-sword func_dragon-orb func_vitruvian-man func_laurel-crown'),
  ...each('ui/homeCity', 'city', '.jpg'),
  ...each('ui/homeCity', 'dashijie'),
  // Background of the stage map
  ...each('ui/common', 'stage_map_land', '.jpg'),
  ...each('ui/continuousLogin/banner', 'login_2', '.jpg'),
  ...each('effect/homeCity', 'zc_npc_xs zc_npc_kf zc_npc_gh zc_npc_hd zc_npc_rc zc_npc_jx', '/'),
  ...each('text', 'wz_xuanshang wz_kuafu wz_gonghui wz_huodong wz_richang wz_juexing'),
  // Icons of the home city
  ...each(
    'icon/func',
    'func_firework-rocket func_swap-bag func_shop func_calendar func_shiny-purse func_envelope',
  ),
  ...each('icon/func', 'func_biceps func_trophy func_three-friends func_present func_open-treasure-chest'),
  ...each(
    'text',
    'wz_开服盛典 wz_开服好礼 wz_珍宝阁 wz_七日有礼 wz_登录红包 wz_变强 wz_成就 wz_好友 wz_邮件',
  ),
  ...each('ui/effect', 'common/shouyitisheng sweep task/renwuwancheng', '/'),
  // Banners of the material dungeons
  ...each('ui/dungeon/material', '玄铁矿洞_stage 金沙古道_stage 月华灵池_stage', '.jpg'),
  ...each('ui/welfarehall', '1 2'),
];

/**
 * Returns the two files of an animation, which lie in a folder of the same name.
 * `figure('ui/effect', 'hongbao')` gives `assets/res/ui/effect/hongbao/hongbao.json` and then the
 * same path with `.png`. Unlike `each`, it takes one name per call: the name is also part of the
 * folder, so a string with two names would put both of them, with the space, into every path. For
 * several animations, call it once per name, or use `flatMap` as the list below does for
 * `sweep_jihuowenzi` and the two names after it.
 */
const figure = (folder: string, name: string) =>
  ['.json', '.png'].flatMap(ending => each(`${folder}/${name}`, name, ending));

/** Files that players need in the first hour. They are downloaded last, and only stored in the browser's cache. */
const later = [
  // Emoticons, which would first appear as gaps in chat messages
  ...each('ui/common', 'emotion_1 emotion_2 emotion_3 emotion_5 emotion_8 emotion_11 emotion_34 emotion_35'),
  ...each('ui/common', 'emotion_36 emotion_37 emotion_38 emotion_39 emotion_40 emotion_41 emotion_42'),
  // Texts of announcements
  ...each('ui/common', 'word_激活成功'),
  ...['sweep_jihuowenzi', 'jineng_icon', 'shenqijihuo'].flatMap(name => figure('ui/effect', name)),
  ...each('icon/item', 'pants_1 glove_2 necklace_2 sword_2 helmet_2 armor_2 belt_2 boots_2 pants_2'),
  ...each('icon/item', 'pill_pet gift_10 gift_20 potion_2 ore_star ore_fine chest_2'),
  ...each('ui/role', 'forge_lava forge_lake tower_moon firstRecharge_banner_1'),
  ...each('ui/target/bg', 'bg_2'),
  ...each('ui/target/icon', 'sword_gift'),
  ...each('ui/target/text', 'plan_func_mentor plan_func_stoic'),
  ...each('ui/welfarehall', '3 4 5 6'),
  ...each('ui/timeLimit/banner', 'recharge_gifts', '.jpg'),
  ...each('ui/openGift', 'open_gift_1_stage', '.jpg'),
  ...each('ui/mail', 'mail_parcel mail_parcel_open'),
  ...each('ui/common', 'co_bg_4 co_bg_5 co_bg_2 qt_5 qt_6 currency_exp word_神 word_限时'),
  ...each('ui/common', 'qcw_2 qcw_3 qcw_5 qcw_6 word_rank_1 word_rank_2 word_rank_3'),
  ...each('icon/item', 'potion_3 bag dew exp wine_1 pill_1 ingot bread token_pass'),
  ...each('icon/item', 'sword_3 helmet_4 armor_5 necklace_6 title fox herb star_stone pill_bone bag_rice'),
  ...each(
    'icon/item',
    'bean_love butterfly dice feather flame_soul gift_spring love moon_stone phoenix pill_life',
  ),
  ...each('icon/item', 'pill_soul rune scale sword_crossed talisman_old token 修行丹 灵纹石 锦缎 阵图残页'),
  ...each(
    'icon/skill',
    'skill_落霞斩 skill_横扫 skill_上挑 skill_穿云刺 skill_剑气纵横 skill_天落 skill_吐纳 skill_凝神',
  ),
  ...each('icon/skill', 'skill_御气 skill_归元 skill_狐火 skill_风弹 skill_旋风 skill_灵盾'),
  ...each(
    'icon/buff',
    'buff_凝神 buff_破妄 buff_金身 buff_化境 buff_气血 buff_fame buff_fox buff_fire buff_风语',
  ),
  ...each('icon/buff', 'buff_磨砺 buff_百战 buff_不败 buff_mountain'),
  ...each('ui/banner', '每日充值'),
  ...each('ui/openServer', 'open_level'),
  ...each('ui/dungeon/material', '青竹药谷_stage', '.jpg'),
  ...each(
    'icon/head',
    'wolf_1 golem_1 bat_1 crane_1 beetle_1 avatar_1 pet_fox_1 pet_wolf_1 pet_crane_1 pet_tiger_1',
  ),
  ...each(
    'icon/head',
    'pet_butterfly_1 soldier_1 soldier_axe_1 soldier_spear_3 soldier_sword_4 soldier_greatsword_5',
  ),
  ...each('text', 'wz_已领取 wz_新秀 wz_已领 wz_已完成 wz_双倍 wz_福利 wz_日常 wz_排行榜'),
  ...each('text', 'wz_限时活动 wz_精彩活动 wz_每日充值 wz_一元礼包 wz_材料副本'),
  ...each(
    'text',
    'wz_功能预告 wz_江湖宝匣 wz_神兵铺 wz_桌面有礼 wz_下载游戏 wz_开服 wz_好礼 wz_贵宾 wz_豪礼',
  ),
  ...each(
    'icon/func',
    'func_sign func_sun func_moon func_key func_scroll_quest func_ore func_monster func_tower',
  ),
  ...each('icon/func', 'func_sword func_kimono func_gold-bar func_coinflip func_stopwatch func_party-popper'),
  ...each('icon/func', 'func_locked-chest func_sword-smithing func_smartphone'),
  ...each('icon/func', 'func_cloud-download func_laurels-trophy func_blacksmith'),
  ...each(
    'text',
    'wz_灵宠 wz_装备强化 wz_穿戴装备 wz_修行 wz_佣兵 wz_提升等级 wz_首充即得 wz_争先 wz_登高 wz_富贵',
  ),
  ...each(
    'icon/func',
    'func_checklist func_hearts func_linked-rings func_shaking-hands func_dragon-head func_compass',
  ),
  ...each('text', 'wz_姻缘 wz_羁绊 wz_情义坊 wz_世界首领 wz_江湖奇遇'),
  ...each('bg', 'guild_lake', '.jpg'),
  ...each('icon/func', 'func_task func_dragon func_guild func_letter func_scroll'),
  ...each('icon/head', 'pet_qilin_1'),
  ...each('ui/common', 'fetter_quality_2 fetter_quality_3 fetter_quality_5'),
  ...figure('ui/effect/GoodsItemBase', 'ui_jin'),
  ...figure('ui/effect/GoodsItemBase', 'ui_hong'),
  ...each('ui/dailyActivity/bg', 'ww_bg_1 ww_bg_3 ww_bg_2 ww_bg_4'),
  ...each('text', 'wz_三倍 wz_五倍 wz_初出茅庐'),
  ...each('ui/common', 'currency_guild currency_jade currency_token_fame'),
  ...each('ui/common', 'currency_friend sex_1 sex_2 diamond_icon_4 dungeon_dream_item_1'),
  ...each('icon/head', 'lord_3 lord_5 lord_6'),
  ...each('icon/item', 'sword_563 greatsword_564 spear_565 gem_rainbow fire_stone moon token_fame'),
  ...each('icon/func', 'func_medal_1 func_bubbling-bowl'),
  ...each('ui/role', 'talent_moon forge_storm forge_cherry dream_cherry'),
  ...each('icon/skill', 'skill_sword skill_slash skill_arrow skill_eye skill_sword_wind skill_wind'),
  ...each('icon/skill', 'skill_thunder skill_sword_light skill_虎啸 skill_鹰目 skill_狼行 skill_龙息'),
  ...each('icon/skill', 'skill_突枪 skill_燎原 skill_死守'),
  ...each('icon/buff', 'buff_破势 buff_铁壁'),
  ...each('ui/friend', 'treasure_bowl'),
  ...each('ui/banner', 'desktop_banner'),
  ...each('bust', 'golem_1 avatar_2'),
  ...each('ui/rewardBox', 'tower_box'),
  ...each('ui/activityHall/bg', 'swords~主线关卡 spring~激情泡点 wolf~野外首领 book_master~科举'),
  ...figure('animator', 'pet_fox_1'),
  ...figure('animator', 'soldier_1'),
  // Costume of the strongest simulated player
  ...figure('animator', 'avatar_fashion_11_nan'),
  ...figure('animator', 'avatar_fashion_11_nv'),
  ...figure('ui/effect', 'juexingguangquan'),
  ...each('operator/Login/bg', 'lantern_festival', '.jpg'),
  ...figure('ui/effect', 'hongbao'),
  ...each('bg', 'title_cherry'),
  ...each('icon/func', 'func_progression func_piggy-bank func_coins'),
  ...each('text', 'wz_等级基金 wz_小额投资 wz_已现身'),
  ...each(
    'ui/timeLimit',
    [
      ...['ingot', 'rank', 'guild', 'trade', 'sign', 'lantern', 'shop', 'exp', 'star', 'flower'],
      ...['meditation', 'gift'],
    ]
      .map(name => `timeLimit_pageIcon_${name}`)
      .join(' '),
  ),
  ...each('ui/timeLimit/banner', 'group_buy_1 exchange_shop attendance level_gifts all_gifts', '.jpg'),
  ...each('operator/timeLimit/banner', 'recharge_gifts discount_shop', '.jpg'),
  ...each('operator/timeLimit/bg', 'points_rank'),
  ...each('ui/banner', 'chest_banner fund_banner_1 fund_banner_2'),
  ...each('ui/openServer', 'open_tower'),
  ...each('ui/wildBoss', 'bg_1'),
  ...each('ui/rewardBox', 'wildBoss_xiangzi_1'),
  ...each('icon/item', 'helmet_3 armor_3 belt_3 pants_3 boots_3 glove_3 necklace_3 sword_4 armor_4 belt_4'),
  ...each('icon/item', 'tiger treasure_star token_battle book_master'),
  ...each('icon/head', 'boss_dragon_1 boss_phoenix_1 avatar_2 lord_7 lord_10'),
  ...figure('animator', 'boss_king_1'),
  ...figure('ui/effect', 'biankuang'),
  ...figure('ui/effect', 'huiguang'),
  // Tokens of the first companions
  ...each('icon/item', 'token_soldier_1 token_soldier_axe_1 token_soldier_spear_3'),
  // Prizes in the guild's city, and slots for talismans
  ...each('icon/item', 'guild'),
  ...each('ui/common', [1, 2, 3, 4, 5].map(place => `talisman_default_${place}`).join(' ')),
  // Icons that appear at higher levels
  ...each('icon/func', 'func_archery-target func_red-packet func_cartwheel func_heaven-gate func_oni'),
  ...each('icon/func', 'func_horned-skull func_fox-head func_spartan-helmet'),
  ...each('text', 'wz_演武阁 wz_六元礼包 wz_佳节红包 wz_签到宝轮 wz_寻仙 wz_年兽来袭 wz_计划 wz_个人首领'),
  // Icons in the list of ways to get stronger
  ...each('icon/func', 'func_triquetra func_gems func_fairy func_meditation func_breastplate func_hiking'),
  ...each('icon/func', 'func_samurai-helmet func_upgrade func_teacher func_pagoda'),
  ...each(
    'text',
    'wz_符文 wz_法宝 wz_宝石镶嵌 wz_经脉 wz_仙侣 wz_装备精炼 wz_灵甲 wz_历练 wz_师门 wz_试炼塔',
  ),
];

/**
 * Uses each path as both key and value, so `group` receives an object such as `{
 * 'assets/res/bg/start_bg.png': 'assets/res/bg/start_bg.png' }`. A path that is listed twice
 * within `all` therefore ends up in the group once, at its first position. The other paths keep
 * the order of the list, because an object returns string keys like these in the order in which
 * they were added. To move a file forward within its group, move its name forward in the list.
 */
const files = (name: string, all: readonly string[]) =>
  group(name, Object.fromEntries(all.map(path => [path, path])));
/**
 * The group's name is a plain string, so code that looks the group up by name has to change
 * together with it. A path added to `paths` competes with the others for the time of the first
 * fight, so files that can wait belong in `later`.
 */
export const firstWindows = files('first_windows', paths);
/**
 * The two groups are built separately, and neither call looks at the other list. When a file moves
 * from `later` to `paths`, delete its name from `later`, or its path stays in both groups.
 */
export const nextWindows = files('next_windows', later);
