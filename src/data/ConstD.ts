import { Feature } from '#data/features';
import { Msg } from '#framework/messages/Msg';
import { CConst } from '#platform/core/CConst';
import { classes } from '#platform/core/classes';
import { GameConfig } from '#platform/core/GameConfig';
import {
  getBuffExtraData,
  getBulletExtraData,
  getMonsterExtraData,
  getNodeExtraData,
} from './creationRecords';
import { Data } from './Data';
import type { Key } from './rows';
import { Control } from './unitStates';

const { PNG, JPG, MP3 } = CConst;

type Name = string | number | null | undefined;

const path = (folder: string, name: Name = '', ending = ''): string =>
  `${GameConfig.RES}assets/res/${folder}${name ?? ''}${ending}`;

const file =
  (folder: string, ending = '') =>
  (name: Name): string =>
    path(folder, name, ending);

/** Returns a function that converts a file name to a path. If the name is empty, the path is empty too. */
const fileIfNamed =
  (folder: string, ending = '') =>
  (name: Name): string =>
    name ? path(folder, name, ending) : '';

const picture =
  (folder: string, usual: string = PNG) =>
  (name: Name, isJpg = usual === JPG): string =>
    path(folder, name, isJpg ? JPG : PNG);

/**
 * Returns a function that converts a name from the tables to the address of a picture that the operator provides. A
 * name that is already a full address stays unchanged.
 */
const operatorPicture =
  (folder: string, usual: string = JPG) =>
  (name: Name, isJpg = usual === JPG): string => {
    const text = String(name ?? '');
    return text.startsWith('http') ? text : ConstD.getExternalLinkImg(`${folder}${text}${isJpg ? JPG : PNG}`);
  };

const key =
  (prefix: string) =>
  (value: Name): string =>
    `${prefix}${value}`;

/** Returns the name unchanged, because the tables contain the complete name. */
const whole = <N>(name: N): N => name;

/** Suffixes in the file names of player figures, by sex. */
const SEX_SUFFIXES: Readonly<Record<number, string>> = { 1: '_nan', 2: '_nv' };
export const sexSuffixOf = (sex: number): string => SEX_SUFFIXES[sex] ?? '';

/** Message IDs of the positions in a guild. */
const POSTS = ['party_post_leader', 'party_post_second_leader', 'party_post_elite', 'party_post_member'];
/** Message IDs of the sexes. */
const SEXES = ['common_sex_man_call', 'common_sex_woman_call'];

const kindOf = (sceneType: number): number => Math.floor(sceneType / 100);

/**
 * A button that opens a view. The button shows the picture `up` if the game feature `funcId` is unlocked, otherwise
 * `disable`.
 */
export interface TabInfo {
  up: string;
  disable?: string;
  className: string;
  funcId: number | string;
  /** Code of the button's red point, or 0. */
  type: number | string;
}

/** Paths of files, names of pictures, and rules that several features use. Some are only used by extensions. */
export class ConstD {
  /** Address of the folder with the operator's activity pictures, with "/" at the end. */
  static EXTERNAL_LINK_ROOT: string = import.meta.env.VITE_PICTURES ?? 'resource/assets/res/operator/';

  static readonly ASSIT_BATTLE_TAB_INFO: TabInfo = {
    up: 'btn_help_up',
    className: 'AssitBattleEntryView',
    funcId: 999999,
    type: 5,
  };
  static readonly SYS_TAB_INFO_ARR: readonly TabInfo[] = [
    { up: 'btn_pet_up', disable: 'btn_pet_up_lock', className: 'PetMainView', funcId: Feature.PETS, type: 8 },
    { up: 'btn_peri_up', disable: 'btn_peri_up', className: 'PeriMainView', funcId: Feature.PERIS, type: 9 },
    {
      up: 'btn_stoic_up',
      disable: 'btn_stoic_up',
      className: 'StoicMainView',
      funcId: Feature.STOICS,
      type: 10,
    },
  ];
  static readonly BOTTOM_MENU_BTN_BATTLE: TabInfo = {
    up: 'btn_battle',
    disable: 'btn_battle',
    className: 'MainView',
    funcId: '0',
    type: '0',
  };
  static readonly BOTTOM_MENU_BTN_HOME_CITY: TabInfo = {
    up: 'btn_home_city',
    disable: 'btn_home_city',
    className: 'HomeCityView',
    funcId: '64010',
    type: '2',
  };

  // Figures, effects and maps

  static getHeroGuiseUrl(name: Name, isDescription = false): string {
    return name ? path('hero/', `${name}/${isDescription ? name + CConst.JSON : ''}`) : '';
  }

  static getFashionUrl(name: Name, sex = 0, isDescription = false): string {
    const figure = `${name}${sexSuffixOf(sex)}`;
    return name ? path('fashion/', `${figure}/${isDescription ? figure + CConst.JSON : ''}`) : '';
  }

  static readonly getNodeGuiseUrl = fileIfNamed('node/', '/');
  static readonly getHeroShadowUrl = fileIfNamed('hero/', PNG);
  static readonly getSkillEffectUrl = fileIfNamed('effect/', '/');
  static readonly getResEffectUrl = file('effect/');
  static readonly getUIEffect = file('ui/effect/');
  static readonly getAnimatorUrl = () => path('animator/');
  static readonly getMapRes = file('map/', PNG);
  static readonly getMapJson = file('map/', CConst.JSON);

  // Pictures

  static getBgUrl(name: Name, isJpg = false): string {
    return name ? path('bg/', name, isJpg ? JPG : PNG) : '';
  }

  /** Unused in this project, but kept for extensions. */
  static getRelativePath(name: Name): string {
    return name ? GameConfig.RES + name : '';
  }

  static getWantedLoadIcon(name: Name, sex: number): string {
    return name ? path('ui/wantedLoad/', name + sexSuffixOf(sex), PNG) : '';
  }

  static getOutSideBg(folder: string, name: string | number, suffix = ''): string {
    return path('ui/outside/', `${folder}/${name}${suffix}`, JPG);
  }

  static readonly getHeroBust = fileIfNamed('bust/', PNG);
  static readonly getChargePic = fileIfNamed('icon/recharge/', PNG);
  static readonly getCommonImg = picture('ui/common/');
  static readonly getPlanTargetImg = picture('ui/target/');
  static readonly getDiamondImg = picture('ui/diamond/');
  static readonly getTimeLimitRes = picture('ui/timeLimit/');
  static readonly getTimeLimitBanner = picture('ui/timeLimit/banner/', JPG);
  static readonly getDuelBg = picture('ui/arena/bg/');
  static readonly getActivityItemBg = picture('ui/activityHall/bg/');
  static readonly getFateBg = picture('ui/fate/wedding/');
  static readonly getFateImg = picture('ui/fate/image/', JPG);
  static readonly getCrossServerRes = picture('ui/crossServerHall/');
  static readonly getKingHonorBg = picture('ui/crossServerHall/bg/', JPG);
  static readonly getWelfareHallBanner = file('ui/welfarehall/', PNG);
  static readonly getScrambleBossBgUrl = file('ui/boss/ScrambleView/', JPG);
  static readonly getServerOpenTabBarIconUrl = file('ui/openServer/', PNG);
  static readonly getFirstRechargeAdUrl = file('ui/firstRecharge/firstRechargeAd_', PNG);
  static readonly getRoleBg = file('ui/role/', PNG);
  static readonly getDailyActivityBg = file('ui/dailyActivity/bg/', PNG);
  static readonly getFateHouseBg = file('ui/fate/house/', PNG);
  static readonly getRewardBoxIcon = file('ui/rewardBox/', PNG);
  static readonly getExamHalfBustRes = file('ui/exam/', PNG);
  static readonly getGuideBustRes = file('ui/yingdao/', PNG);
  static readonly getFuncPreBanner = file('ui/funcView/', JPG);
  static readonly getDemonSlayUrl = fileIfNamed('ui/painkiller/', JPG);
  static readonly getContinuousLoginBanner = fileIfNamed('ui/continuousLogin/banner/', JPG);
  static readonly getMaterialBg = fileIfNamed('ui/dungeon/material/', JPG);
  static readonly getOneYuanBg = fileIfNamed('ui/dynamicActivities/oneYuan/bg/', PNG);
  static readonly getGiftBanner = fileIfNamed('ui/openGift/', JPG);
  static readonly getFriendBg = () => path('ui/friend/friend_bg_info_1', '', JPG);
  static readonly getMonsterNianBg = () => path('ui/monsterNian/bg_3', '', PNG);
  static readonly getWarSpiritAdUrl = () => path('ui/popUp/bg_3', '', PNG);
  static readonly getUnderTownBg = () => path('ui/underTower/underTown_bg', '', JPG);
  static readonly getFollowBg = () => path('ui/follow/follow_bg_1', '', JPG);
  static readonly getWorldBossBg = () => path('ui/wildBoss/bg_1', '', PNG);

  // Sounds

  static readonly getSystemSoundUrl = fileIfNamed('sound/system/', MP3);
  static readonly getUISoundUrl = fileIfNamed('sound/ui/', MP3);
  static readonly getBgmMusicUrl = fileIfNamed('sound/music/', MP3);
  static readonly getPlotSoundUrl = fileIfNamed('sound/plot/', MP3);
  static readonly getRoleVoiceUrl = fileIfNamed('sound/voice/', MP3);

  /** Returns the path of a sound in fights. The name can contain the extension, because some animations include it. */
  static getBattleSoundUrl(name: string | undefined): string {
    return name ? path('sound/battle/', name, name.includes(MP3) ? '' : MP3) : '';
  }

  // Pictures that the operator provides

  static readonly getDynamicActivitiesRes = operatorPicture('timeLimit/');
  static readonly getOneYuanImg = operatorPicture('oneYuan/');
  static readonly getRouletteImg = operatorPicture('Roulette/');
  static readonly getSurpriseImg = operatorPicture('Surprise/');
  static readonly getLoginImg = operatorPicture('Login/');
  static readonly getCircleRechargeImg = operatorPicture('cycleRecharge/');
  static readonly getDynamicFeedbackRes = operatorPicture('feedback/', PNG);
  static readonly getDynamicPlanRes = operatorPicture('vornPlan/bg/', PNG);

  static getExternalLinkImg(name: string): string {
    return ConstD.EXTERNAL_LINK_ROOT + name;
  }

  // Names of pictures in the loaded sprite sheets

  static readonly getQualityWordUrl = key('qcw_');
  static readonly getAssistQuilityTxt = key('qcw_');
  static readonly getItemQuility = key('qt_');
  static readonly getBuffCirQuility = key('qs_');
  static readonly getLevelBgUrl = key('qc_');
  static readonly getPromoteEquipDefaultUrl = key('promote_def_bg_');
  static readonly getPromoteEquipPartUrl = key('promote_word_');
  static readonly getEquipBgIconGrid = key('eq_');
  static readonly getSpiritEquipBgIcon = key('wantedTreasure_bg_');
  static readonly getStoicEnchantLevelImg = key('stoic_word_');
  static readonly getPeriBoundarySlotIconImg = key('peri_boundary_icon_');
  static readonly getPeriBoundarySlotNameImg = key('peri_boundary_word_');
  static readonly getSexIcon = (sex?: number) => `sex_${sex || 1}`;
  static readonly getExpIcon = () => 'exp';
  static readonly getCommonItemIcon = () => 'item';
  static readonly getArenaGradePic = (grade: Name, prefix = '') => `${prefix}${grade}`;

  static readonly getItemIcon = whole;
  static readonly getBossIconUrl = whole;
  static readonly getHomeBossIconUrl = whole;
  static readonly getSkillIconUrl = whole;
  static readonly getBuffIconUrl = whole;
  static readonly getHeroHeadById = whole;
  static readonly getBattleHeadById = whole;
  static readonly getPetHeadIconUrl = whole;
  static readonly getPeriHeadIconUrl = whole;
  static readonly getStoicHeadIconUrl = whole;
  static readonly getSoldierHeadIconUrl = whole;
  static readonly getOpenFunctionIcon = whole;
  static readonly getAttNameUrl = whole;
  static readonly getFateHouseRes = whole;
  static readonly getFateRes = whole;
  static readonly getLordHeadIconUrl = (icon: Name) => String(icon);
  static readonly getDailyActivityRes = (name: Name) => String(name);

  static getElementUrl(element: number): string | null {
    return ['prop_fire', 'prop_ice', 'prop_wood'][element - 1] ?? null;
  }

  static getItemIconById(itemId: Key): string {
    return Data.getItem('ItemData', itemId)?.icon ?? '';
  }

  static getCurrencyIconByType(currencyType: Key): string | undefined {
    return Data.getItem('MoneyListData', currencyType)?.res;
  }

  static getHeroBustById(heroId: Key): string {
    return ConstD.getHeroBust(Data.getItem('HeroData', heroId)?.heroResCfg.bust);
  }

  // Texts

  static getChineseNameBySlotId(slotId: number): string {
    return Msg.getContent('equip_slot_chinese_name').split(',')[slotId] ?? '';
  }

  static getPartyPost(post: number): string {
    const message = POSTS[post];
    return message ? Msg.getPHE(message) : '';
  }

  static getRoleSexCall(sex: number): string {
    const message = SEXES[sex - 1];
    return message ? Msg.getPHE(message) : '';
  }

  static getPlayerLevelAndGrade(grade: number, level: number): string {
    return grade > 0 ? Msg.getPHE('grade_and_level', grade, level) : Msg.getPHE('hero_level_lv_txt', level);
  }

  // Equipment slots, scenes and fights

  static readonly getEquipPartType = whole;
  static readonly getEquipSlotId = whole;

  static distance(x1: number, y1: number, x2: number, y2: number): number {
    return Math.ceil(Math.sqrt((x2 - x1) ** 2 + (y2 - y1) ** 2));
  }

  /** Returns the number of health bars that are drawn for a boss. */
  static getBossHpNum(maxHp: number): number {
    const bars = Object.values(Data.getSystemParam('BOSS_HP_BAR_NUM') ?? {});
    const fitting = bars.find(({ min, max }) => min <= maxHp && maxHp <= max) ?? bars.at(-1);
    return Number(fitting?.barNum) || 1;
  }

  /** Returns whether the client calculates the fights in scenes of this type. */
  static isLocalRoom(sceneType: number): boolean {
    return kindOf(sceneType) === 0;
  }

  /** Returns whether the server calculates the fights in scenes of this type. */
  static isRemoteRoom(sceneType: number): boolean {
    return kindOf(sceneType) === 1;
  }

  static isRoom(sceneType: number): boolean {
    return ConstD.isLocalRoom(sceneType) || ConstD.isRemoteRoom(sceneType);
  }

  static isCity(sceneType: number): boolean {
    return kindOf(sceneType) === 2 || kindOf(sceneType) === 3;
  }

  /**
   * Returns whether the state is counted. A unit then keeps the state until it was removed as often as it was added.
   * The states from `HIT_STIFF` to `HURT` aren't counted.
   */
  static isSuperState(state: number): boolean {
    return state < Control.HIT_STIFF || state > Control.HURT;
  }

  /** Returns the state that protects a unit from skills with this `unactType`, or 0 if there is none. */
  static getStateByUnactType(unactType: number): number {
    if (unactType === 1) return Control.IN_AIR;
    return unactType === 2 ? Control.LYING : 0;
  }

  static readonly getMonsterExtraData = getMonsterExtraData;
  static readonly getBulletExtraData = getBulletExtraData;
  static readonly getBuffExtraData = getBuffExtraData;
  static readonly getNodeExtraData = getNodeExtraData;
}

classes.register('com.ConstD', ConstD);
