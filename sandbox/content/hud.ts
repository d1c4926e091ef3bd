import type { HomeItemData } from '#hud/tables';
import { group, messages, table, titles } from './table';

const MAIN_STAGE = 1;
const PLOT = 2;
/** Scene types without fights. */
const CITIES = [200, 201, 300, 301, 302, 303, 305];
const THREE_CAMPS = 303;
/** Scene types for fights between two players. */
const DUELS = [10, 14, 19, 22, 24, 32, 102, 104, 111, 118];
const TEAM_FIGHTS = [109];
/** Scene types for fights of a single player against monsters. */
const ADVENTURES = [3, 7, 9, 13, 15, 18, 21, 23, 25, 26, 30, 35];
const GUILD_HUNT = 101;
/** Scene types for fights of many players against one boss. */
const HUNTS = [100, GUILD_HUNT, 114, 115];
const TEAM_HUNTS = [103, 108, 110, 112, 113, 116];

/** Scene types of towers. They show the current goal and the remaining time at the top. */
const TOWERS = [27, 28, 29];
/** Scene types that have no time limit, or show the remaining time in another part. */
const WITHOUT_TIME = [11, ...TOWERS, 107, 117, 302, 305];

const ALWAYS = { main: 1, other: 1 };
const WITHOUT_BOSS = { main: 2, other: 1 };
const WITH_BOSS = { main: 3, other: 3 };

type Item = Omit<HomeItemData, 'id' | 'key'>;

/** Returns a part that belongs to the skin of the main interface. */
const own = (item: Item): Item => item;
/** Returns a part that is a separate view. The key of the part in `items` is the class name of the view. */
const view = (parent: string, item: Item): Item => ({ createNew: true, parent, ...item });
/** Shows a part in all scene types except `scenes`. */
const but = (...scenes: number[]) => ({ scenes, isHide: true });

/** Parts of the main interface. They are updated in this order. */
const items: Readonly<Record<string, Item>> = {
  topGroup: own({ ...but(), showType: ALWAYS, layout: '{type:1,top:0}' }),
  powerGroup: own({ ...but(), showType: ALWAYS, parent: 'mainTop' }),
  // Power on the main stage. All other scenes show it in `powerGroup`, at the same position.
  CapacityView: view('mainTop', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    layout: '{left:122,top:12}',
  }),

  BattleSceneNameView: view('itemGroup2', {
    ...but(...CITIES),
    showType: { main: 2, other: 2 },
    special: true,
    layout: '{type:1,top:138,hc:0}',
  }),
  BattleView: view('itemGroup2', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    layout: '{type:3,top:0,bottom:0,left:0,right:0}',
  }),
  HomeBossInfoView: view('itemGroup2', {
    ...but(...CITIES, ...DUELS, ...TEAM_FIGHTS),
    showType: WITH_BOSS,
    layout: '{type:1,top:126,hc:46}',
  }),
  HomeDungeonTimeView: view('itemGroup2', {
    ...but(MAIN_STAGE, PLOT, ...WITHOUT_TIME),
    showType: ALWAYS,
    layout: '{type:1,top:246,hc:-20}',
  }),
  HomeBossRankView: view('itemGroup2', {
    scenes: HUNTS,
    showType: ALWAYS,
    // The ranking is on the left, because the boss stands and speaks on the right.
    layout: '{type:1,top:310,left:12}',
  }),
  HomeBossExtraView: view('itemGroup2', {
    // Fights against guild beasts show `GuildBeastHomeView` instead.
    scenes: HUNTS.filter(type => type !== GUILD_HUNT),
    showType: ALWAYS,
    layout: '{type:1,top:238,left:12}',
  }),
  ComboCountView: view('itemGroup2', {
    ...but(...CITIES, ...TOWERS),
    // On the main stage, the counter for consecutive hits is only visible in boss fights.
    showType: { main: 3, other: 1 },
    // The counter is between the lists on the left and the boss.
    layout: '{type:1,top:300,left:340}',
  }),
  HomeSkillView: view('itemGroup2', {
    ...but(...CITIES),
    showType: ALWAYS,
    special: true,
    layout: '{type:2,bottom:130,right:12}',
  }),
  HomeGoAheadEffect: view('itemGroup2', {
    scenes: [PLOT],
    // The arrow that tells players to walk on is only visible before the boss appears.
    showType: { other: 2 },
    special: true,
    layout: '{vc:-60,right:120}',
  }),
  // This view is drawn above all icons.
  SkillActiveView: view('itemGroup3', {
    ...but(...CITIES),
    showType: ALWAYS,
    special: true,
  }),

  BattleHp1V1View: view('itemGroup2', { scenes: DUELS, showType: ALWAYS, layout: '{type:1,top:148,hc:0}' }),
  BattleHp3V3View: view('itemGroup2', {
    scenes: TEAM_FIGHTS,
    showType: ALWAYS,
    layout: '{type:1,top:148,hc:0}',
  }),
  BattleHpPveView: view('itemGroup2', {
    scenes: ADVENTURES,
    showType: ALWAYS,
    layout: '{type:1,top:250,left:12}',
  }),
  TeamStatusView: view('itemGroup2', {
    scenes: TEAM_HUNTS,
    showType: ALWAYS,
    layout: '{type:1,top:250,left:12}',
  }),
  BattlePlayerListView: view('itemGroup2', {
    scenes: [301],
    showType: ALWAYS,
    layout: '{type:1,top:250,left:12}',
  }),

  HomeTaskView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    layout: '{type:1,top:236,left:12}',
  }),
  leftIcons: own({
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    parent: 'sideIcons',
    layout: '{type:1,top:340,left:12}',
  }),
  rightIcons: own({
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    parent: 'sideIcons',
    layout: '{type:1,top:332,right:12}',
  }),
  WorldMapView: view('itemGroup3', {
    scenes: [MAIN_STAGE, PLOT],
    showType: { main: 2, other: 2 },
    special: true,
    layout: '{type:1,top:120,right:12}',
  }),
  ActivityNoticeView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    // The notice is beside the icons on the left, above the goal of the plan.
    layout: '{type:1,top:334,left:184}',
  }),
  HomeRewardBoxView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    // The reward box is below the plan and above the fighters.
    layout: '{type:1,top:536,right:112}',
  }),
  FuncView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    layout: '{type:1,top:248,right:14}',
  }),
  HomeTargetPreView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    layout: '{type:1,top:424}',
  }),
  // The goal of the plan is beside the plan's button.
  HomeTargetView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    layout: '{type:1,top:428,right:116}',
  }),
  // Covers `HomeTargetView` for a moment. There is no other place, because the heroes fight below it.
  ActivityRemindView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    layout: '{type:1,top:424,right:108}',
  }),
  ImperialExamRemindView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    layout: '{type:1,top:424,right:108}',
  }),
  HomeWakeBtn: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    layout: '{type:1,top:430,right:12}',
  }),
  HomeDiamondView: view('itemGroup3', {
    scenes: [MAIN_STAGE],
    showType: { main: 2 },
    special: true,
    layout: '{type:1,top:550,right:12}',
  }),

  ReliveView: view('itemGroup1', { scenes: [302], showType: ALWAYS, special: true, layout: '{hc:0,vc:0}' }),

  // Hidden in boss fights, because the boss's title is at the same position.
  middleBtnGrp: own({
    scenes: [MAIN_STAGE, THREE_CAMPS],
    showType: WITHOUT_BOSS,
    parent: 'sideIcons',
    layout: '{type:1,top:318,hc:56}',
  }),
  messagebtn: own({
    ...but(),
    showType: WITHOUT_BOSS,
    special: true,
    parent: 'itemGroup3',
    // The message button is beside the reward box.
    layout: '{type:1,top:536,right:212}',
  }),
  backBtn: own({ ...but(MAIN_STAGE), showType: ALWAYS, special: true, parent: 'itemGroup1' }),
  pointGrp: own({
    scenes: [THREE_CAMPS],
    showType: ALWAYS,
    parent: 'itemGroup1',
    layout: '{type:1,top:150,hc:0}',
  }),
  threeHelpBtn: own({
    scenes: [THREE_CAMPS],
    showType: ALWAYS,
    parent: 'itemGroup1',
    layout: '{type:1,top:150,right:12}',
  }),
  scoreRankBtn: own({
    scenes: [301],
    showType: ALWAYS,
    parent: 'itemGroup1',
    layout: '{type:1,top:150,right:12}',
  }),
  rewardPreBtn: own({
    scenes: [15],
    showType: ALWAYS,
    parent: 'itemGroup1',
    layout: '{type:1,top:250,right:12}',
  }),
};

export const homeItems = table(
  'HomeItemData',
  Object.entries(items).map(([key, item], index) => ({ id: 10 * (index + 1), key, ...item })),
);

// The pictures of features and skills are drawn from the English words in their file names.
const button = (word: string) => `assets/res/icon/func/func_${word}.png`;
const skill = (word: string) => `assets/res/icon/skill/skill_${word}.png`;
const common = (name: string) => `assets/res/ui/common/${name}.png`;
const life = Object.fromEntries(
  Array.from({ length: 7 }, (_, index) => [`boss_hp_bar_${index + 1}`, common(`boss_hp_bar_${index + 1}`)]),
);

/**
 * Pictures that are loaded before the first scene, while the player waits. Pictures for windows are in the group
 * "ui_pages".
 */
export const pictures = group('common', {
  font_merge_fnt: 'assets/res/ui/common/font_merge_fnt.fnt',
  word_vip: common('word_vip'),
  word_svip: common('word_svip'),
  btn_battle: button('battle'),
  btn_home_city: button('city'),
  btn_role_up: button('role'),
  btn_forge_up: button('anvil'),
  btn_bag_up: button('bag'),
  btn_help_up: button('help'),
  btn_pet_up: button('pet'),
  btn_soldier_up: button('soldier'),
  btn_warspirit_up: button('warspirit'),
  btn_pet_up_lock: button('pet'),
  btn_peri_up: button('peri'),
  btn_stoic_up: button('stoic'),

  currency_gold: common('currency_gold'),
  currency_ingot: common('currency_diamond'),
  currency_binding: common('currency_jade'),

  prop_fire: common('prop_fire'),
  prop_ice: common('prop_ice'),
  prop_wood: common('prop_wood'),

  zc_record: button('record'),
  zc_share: button('share'),
  home_back: button('boots'),
  home_give_up: button('white_flag'),
  home_team: button('friend'),
  home_message: button('chat'),
  home_reward: button('gift'),
  home_rank: button('rank'),
  home_help: button('book'),
  home_plan: button('notebook'),
  home_diamond: button('diamond'),
  home_leader: common('star_leader'),
  home_next: common('star_next'),
  m_g: 'assets/res/icon/item/coin.png',
  icon_lock: 'assets/res/icon/item/lock.png',

  sbtn_lc_qinglong: skill('fox'),
  sbtn_ms_longjuanfeng: skill('fairy'),
  sbtn_bt_jzz_1: skill('golem'),
  sbtn_zj_tz: skill('saber'),
  h_nielongshen: skill('dragon'),

  ...life,
  // Swaps the pictures of the layers 1 and 7 in the health bars of bosses.
  boss_hp_bar_1: common('boss_hp_bar_7'),
  boss_hp_bar_7: common('boss_hp_bar_1'),
  boss_hp_bg_2: common('boss_hp_bar_3'),
  bg_head_icon_6: common('bg_head_icon_1'),
  font_combo_1_fnt: 'assets/res/ui/common/font_combo_1_fnt.fnt',
});

export const windowTitles = titles({
  MainView: '战斗',
  HomeCityView: '主城',
  RoleView: '角色',
  ForgeView: '锻造',
  BagView: '背包',
  AssitBattleEntryView: '助战',
});

export const texts = messages('主界面', {
  boss_befail_extra_label: '镇魔奖励',
  boss_damage_rank_and_name_text: '{$0}. {$1}',
  boss_monster_nian_extra_label: '年兽奖励',
  boss_world_extra_label: '讨伐奖励',
  common_percent_symbol_0: '{$0}%',
  fight_boss_rage_msg: '{color:#ffb08a}{$0}秒后狂暴{/color}',
  fight_no_peri_up_battle: '尚无仙侣出战',
  fight_no_pet_up_battle: '尚无灵宠出战',
  fight_no_trans_up_battle: '尚无战灵出战',
  fight_skill_no_active: '奥义尚未领悟',
  hero_skill_active_next: '下一招：{$0}',
  prompt_promote_level: '击败妖怪积累经验，10级起需手动升级',
  round_boss_lv_desc: 'Lv.{$0}',
  scene_activity_remaining_time: '活动剩余 ',
  scene_battle_remaining_time: '剩余 ',
  seek_help_button_condition: '{$0}级开启下一章',
  seek_help_next_prompt: '达到{$0}级方可前往下一章',
  task_can_accpet: ' 可接',
  task_can_submit: ' 领奖',
  threecity_self_point: '我的积分 {$0}',
});
