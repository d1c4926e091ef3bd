/*
 * Holds the basis of the guild feature: its opening, the tree of red points, the guild levels, the
 * price of founding a guild, and the titles and messages of its windows. The other guild files
 * attach their own red points to the codes in `reds` and reuse `ofMembers`. The rows of `levels`
 * are incomplete here, because `growth.ts` adds further columns to the same objects. This module
 * imports none of the other guild files, so they can depend on it without a cycle.
 */
import { functions, messages, redPoints, table, titles } from '../table';

const GUILD = 72_020;
const [INGOT, GOLD] = [1, 3];

/** Red points: `entry` is for the guild's button in the city, the others are for the tabs of its window. */
export const reds = {
  ...{ entry: 20_004, hall: 20_501, offering: 20_502, skills: 20_503 },
  // Red points of buttons inside the first tab.
  ...{ activity: 20_505, city: 20_506, bosses: 20_523 },
} as const;
/** Updates a red point when the player joins or leaves a guild. */
export const ofMembers = { playerPropList: ['partyId'] };

/**
 * The reward is a drop group that `growth.ts` defines among its prizes.
 */
export const opening = functions([
  {
    id: GUILD,
    name: '帮会',
    picture: 'knight-banner',
    level: 16,
    description: '独行快，众行远。结帮立派，共图大业。',
    openReward: 7041,
    openShow: true,
  },
]);

/**
 * Builds the tree from the top: the entry contains the three tabs, and the first tab contains
 * activity, city and bosses. Those three have no trigger of their own here; the other guild files
 * add the points below them. A code used in `under` must therefore keep its row.
 */
export const points = redPoints([
  { code: reds.entry, under: 2, funcIdList: [GUILD] },
  { code: reds.hall, under: reds.entry },
  { code: reds.offering, under: reds.entry },
  { code: reds.skills, under: reds.entry },
  { code: 20_504, under: reds.hall, ...ofMembers },
  { code: 20_522, under: reds.hall, subTypeList: [21], ...ofMembers },
  ...[reds.activity, reds.city, reds.bosses].map(code => ({ code, under: reds.hall })),
]);

const LEVELS = 10;
/**
 * Guilds up to level 5 get the first gift, those from level 6 the second.
 */
const [COPPER_GIFT, GOLD_GIFT] = [402, 403];

/** Levels of guilds. A higher level allows more members and higher skills. */
export const levels = table(
  'PartyData',
  Array.from({ length: LEVELS }, (_, index) => {
    // Levels start at 1, while the index starts at 0. Level 3 has 2400 `exp`, 24 members and 2
    // deputies; level 10 has 22000, 38 and 4. `growth.ts` reads `lv` and `memberNum` from these
    // rows, so both must stay.
    const lv = index + 1;
    return {
      lv,
      exp: 200 * lv * (lv + 1),
      memberNum: 18 + 2 * lv,
      viceleaderNum: 1 + Math.floor(lv / 3),
      giftItemId: lv <= 5 ? COPPER_GIFT : GOLD_GIFT,
    };
  }),
);

/**
 * There are two ways to found a guild: for 50000 gold without any VIP level, or for 300 ingots
 * from VIP level 2. The new name of a guild costs 100 ingots.
 */
export const terms = table('SystemParamData', {
  PARTY_COST: {
    1: { vip: 0, cost: { money: { 1: { moneyType: GOLD, num: 50_000 } } } },
    2: { vip: 2, cost: { money: { 1: { moneyType: INGOT, num: 300 } } } },
  },
  PARTY_CHANGE_NAME_COST: { money: { 1: { moneyType: INGOT, num: 100 } } },
  PARTY_APPLY_ABILITY_CONDITION: { condition: { maxAbility: 1_000_000 } },
});

/**
 * A number after the colon stands for a tab of the window. The same keys are used as targets
 * elsewhere, such as `GuildView:1` and `GuildView:3` in the activity tasks and `GuildView:2` as
 * the exit of the stages' room, so moving a tab means changing these too.
 */
export const windowTitles = titles({
  GuildView: '帮会',
  'GuildView:0': '帮会大厅',
  'GuildView:1': '帮会祭祀',
  'GuildView:2': '帮会秘境',
  'GuildView:3': '帮会技能',
  GuildCreateView: '帮会一览',
  GuildCreateWindow: '创建帮会',
  GuildListView: '帮会列表',
  GuildMemberListView: '帮会成员',
  GuildApplicationView: '入帮申请',
  GuildModifyNameWindowView: '帮会改名',
  GuildModifyNoticeWindowView: '帮会公告',
  GuildRecordListView: '通关记录',
  'GuildActivityMainView:0': '活跃等级',
  'GuildActivityMainView:1': '每日活跃',
  GuildActivityPreviewWindowView: '等级奖励',
  GuildDonateWindowView: '帮会捐献',
  GuildSacrificeRewardView: '祭祀宝箱',
});

/**
 * These texts spell out the rules for ranks: leader and deputies may invite, approve and edit, but
 * only the leader may disband the guild, and must hand over the position before leaving. They also
 * state that a name has at most six characters. If one of these rules changes, its text must
 * follow.
 */
export const refusals = messages('帮会', {
  guild_name_empty: '请为帮会取一个名字',
  sys_name_illegal: '名字最多六个字',
  party_level: '需要VIP{$0}方可创建',
  party_create_not_currency: '货币不足，还不能创建帮会',
  party_self_already_in: '你已身在帮会之中',
  party_already_in: '你已身在帮会之中',
  party_full: '帮会人数已满',
  party_ability_limit: '战力未达到该帮会的要求',
  party_quick_in_cant_find_party: '没有可申请的帮会',
  party_player_invite_limit: '会长和副会长方可邀请',
  party_agree_in_party_not_permit: '会长和副会长方可批准申请',
  party_ignore_all_no_player_apply_tip: '没有可拒绝的申请',
  party_agree_all_no_player_apply_tip: '没有可批准的申请',
  party_auto_permission_denied: '会长和副会长方可自动批准',
  party_no_authority_modify: '会长和副会长方可修改',
  party_operation_limit: '会长和副会长方可操作',
  party_modify_announce_no_permit: '会长和副会长方可操作',
  party_viceleader_num_exceed: '副会长人数已满',
  party_not_permit: '你无权这样做',
  party_not_permit_remove_self: '不能将自己请出帮会',
  party_disbanded: '帮会已经解散',
  party_disband_not_permit: '会长方可解散帮会',
  party_quit_tip: '会长不能离开帮会，请先转让会长之位',
  party_no_reward: '没有可领取的帮会礼包',
  party_search_null: '没有找到这个帮会',
  party_boss_not_open: '神兽尚未苏醒',
  msg_party_craps_seconds: '每{$0}秒才能掷一次骰子',
  // Messages that only the server sends.
  party_name_unclean: '名字里有不能用的字符',
  party_name_taken: '这个名字已被别的帮会占用',
  party_not_found: '没有这个帮会',
  party_joined: '已加入帮会，从此同舟共济',
  party_applied_already: '已经申请过了',
  party_other_in_party: '对方已有帮会',
  party_not_grown: '对方还不能加入帮会',
  party_invited_already: '已经邀请过了',
  party_declined: '对方婉拒了邀请',
  party_turned_down: '此人的申请刚被同僚婉拒',
  party_member_gone: '对方已不在帮会中',
  party_recruit_too_soon: '刚刚才招贤纳士，过一会儿再来',
  party_nobody_free: '江湖中已无闲散侠士，晚些时候再招吧',
});

/** Message that the client requests by its ID. `{$0}` is the required VIP level. */
export const vipNeeded = table('MsgData', [
  { id: 4002, msgId: 'party_vip_too_low', msg: '需要VIP{$0}方可创建', assort: '帮会' },
]);

/**
 * The number in a placeholder selects the value, not its place in the sentence:
 * `party_member_kick_out_tip` shows value 2 before value 1. The last two messages use `{0}`
 * without the dollar sign, so the two forms shouldn't be mixed up when texts are edited.
 */
export const texts = messages('帮会', {
  party_default_announce: '四海之内皆兄弟，同心协力，共图大业！',
  party_apply_in_party_succ: '申请已送出',
  party_invite_msg_has_send: '消息已送出',
  party_change_announcement_succ_tip: '公告已修改',
  party_modify_success: '修改成功',
  party_add_exp_msg: '帮会经验+{$0}',
  party_exp_full: '已满级',
  party_on_line: '{color:#0c690e}在线{/color}',
  party_off_line_in_one_hour: '刚刚离开',
  party_off_line_in_one_day: '{$0}小时前',
  party_off_line_pass_one_day: '{$0}天前',
  party_off_line_disappear: '久未露面',
  party_need_vip_msg: '需要VIP{$0}',
  party_need_svip_msg: '需要SVIP{$0}',
  hero_grade_limit: '{$0}转{$1}级',
  menu_party_demise: '转让会长',
  menu_party_demotion: '降为成员',
  menu_party_appoint: '任命副会长',
  menu_party_kick: '请出帮会',
  menu_chat: '私聊',
  party_demise_msg: '确定将会长之位转让给{$0}吗？',
  party_demotion_msg: '确定将{$0}降为成员吗？',
  party_appoint_msg: '确定任命{$0}为副会长吗？',
  party_kick_msg: '确定将{$0}请出帮会吗？',
  party_quit_tip2: '帮会技能所增的战力，要待加入新的帮会才会恢复。确定离开帮会吗？',
  // Messages in the guild's chat.
  party_add_member_tip: '欢迎{$0}加入帮会！',
  party_member_exit_tip: '{$0}{$1}离开了帮会',
  party_member_kick_out_tip: '{$0}被{$2}{$1}请出了帮会',
  party_disband_succ_tip: '{$0}已经解散',
  party_up_level_tip: '帮会升到了{$0}级！',
  party_post_up_tip: '恭喜{$0}{$2}升任{$1}！',
  party_post_down_tip: '{$0}{$2}卸下了{$1}之职',
  party_create_succ_tip: '{$0}今日开山立派，诸位同心！',
  party_thrown: '{0}掷出了{1}点',
  party_recruits: '{0}（{1}级）广招贤才，诚邀各路侠士入帮！',
});
