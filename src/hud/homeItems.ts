import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import { use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { Component } from '#platform/kit/Component';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { isRunning } from '#player/activities/ActivityInfo';
import { Func } from '#player/functions/Func';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { TaskCon } from '#player/tasks/TaskCon';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { bottomInset, topInset } from '#ui/insets';
import { mainRoom, plotRoom } from '#ui/ownRoomAgent';
import { Plot } from './plot/Plot';
import type { HomeItemData } from './tables';
import { HomeWakeBtn } from './widgets/HomeWakeBtn';

/** Row of `HomeItemData` with the view that it describes. */
export interface HomeItem extends HomeItemData {
  view?: Component;
  /** Parsed value of the column `layout`. */
  place: Place;
}

interface Place {
  /** Edges of the screen whose safe area is added to the distance. 1: top, 2: bottom, 3: both. */
  type?: number;
  top?: number;
  bottom?: number;
  left?: number;
  right?: number;
  /** Horizontal offset from the centre of the parent in pixels. */
  hc?: number;
  /** Vertical offset from the centre of the parent in pixels. */
  vc?: number;
}

/** Changes that a plot makes to a part of the main interface. */
export interface PlotUI {
  visible?: boolean;
  tween?: { duration?: number } & Partial<Record<MovedBy, { start?: number; end?: number }>>;
}
export type MovedBy = 'x' | 'y' | 'left' | 'right' | 'top' | 'bottom';

export function readHomeItems(): HomeItem[] {
  return Data.getData('HomeItemData')
    .map(row => ({ ...row, place: StringUtils.parseJson<Place>(row.layout ?? '') ?? {} }))
    .sort((a, b) => a.id - b.id);
}

/** `funcId` of the announcements of game features that open soon. */
const ANNOUNCEMENTS = 100_100;

/** Values of the column `showType`, which defines when a part of the main interface is visible. */
export const ShowTime = { ALWAYS: 1, WITHOUT_BOSS: 2, WITH_BOSS: 3 } as const;

const isOpen = (funcId: number) => NewFunction.isOpen(funcId);
const always = () => true;

/**
 * Returns a function that checks whether a part of the main interface is visible. In a plot room, the plot
 * can decide this. Otherwise `usual` decides.
 */
const byPlot =
  (key: string, usual: () => unknown): (() => unknown) =>
  () =>
    plotUI(key)?.visible ?? usual();

export function plotUI(key: string): PlotUI | undefined {
  return plotRoom() ? Plot.instance?.plotStepUIParam?.[key] : undefined;
}

/** Additional conditions for the visibility of parts of the main interface, by the part's key. */
const rules: Readonly<Record<string, () => unknown>> = {
  ActivityRemindView() {
    const info = ActivityHallCon.in?.infoInRemind;
    return info && isOpen(info.funcId) && isRunning(info);
  },
  BattleSceneNameView: () => SceneManager.in.room?.sceneCfg?.isShowBattleName,
  FuncView: () => Func.in?.getForeshowInNormal() && isOpen(ANNOUNCEMENTS),
  HomeTaskView: byPlot('HomeTaskView', () => TaskCon.in?.taskList.length),
  ImperialExamRemindView() {
    if (!use('ImperialExamCon')?.isRunning) return false;
    const activity = Data.getSystemParam('IMPERIAL_EXAM_ACTIVITY_ID') ?? 0;
    return ActivityHallCon.in?.getInfo_id(activity)?.isInCycle;
  },
  messagebtn: () => use('ChatCon')?.currentPrivateInfo,
  ReliveView: () => use('CrossBossCon')?.isDead,
  WorldMapView: byPlot('WorldMapView', always),
  HomeSkillView: byPlot('HomeSkillView', always),
  BattleView: byPlot('BattleView', always),
  HomeGoAheadEffect: byPlot('HomeGoAheadEffect', always),
  HomeDiamondView: () => isOpen(Feature.DIAMONDS),
  HomeRewardBoxView: () => isOpen(Feature.REWARD_BOX),
  HomeWakeBtn: () => HomeWakeBtn.getVisible(),
  SkillActiveView: () => Player.in?.avatarTrain?.curActiveSkillId,
};

export function obeysRule(key: string): boolean {
  return Boolean((rules[key] ?? always)());
}

/** Returns when a part of the main interface is visible, as a value of `ShowTime`. */
export function showTypeOf({ showType }: HomeItemData, sceneType: number): number | undefined {
  return sceneType === SceneType.MAIN_STAGE ? showType?.main : showType?.other;
}

const belongsTo = (item: HomeItemData, sceneType: number): boolean =>
  (item.scenes ?? []).includes(sceneType) !== Boolean(item.isHide);

export function isShown(item: HomeItemData, sceneType: number): boolean {
  if (!belongsTo(item, sceneType)) return false;
  const showType = showTypeOf(item, sceneType);
  if (showType === ShowTime.ALWAYS) return true;
  return showType === (GameStatic.bossInfo?.isShow ? ShowTime.WITH_BOSS : ShowTime.WITHOUT_BOSS);
}

/** Types of scenes in which the back button is at the right edge. */
const BACK_ON_RIGHT: readonly number[] = [
  SceneType.GUILD_CITY,
  SceneType.BATTLEGROUND,
  SceneType.CROSS_BOSS_CITY,
  SceneType.THREE_CAMPS,
  SceneType.PASSION_CHAT,
];

/**
 * Functions that return the position of a part of the main interface, by the part's key. The column `layout`
 * is ignored for these parts.
 */
const places: Readonly<Record<string, (sceneType: number) => Partial<Component>>> = {
  backBtn: sceneType => ({
    bottom: (sceneType === SceneType.THREE_CAMPS ? 300 : 260) + bottomInset(),
    ...(BACK_ON_RIGHT.includes(sceneType) ? { right: 10, left: undefined } : { left: 10, right: undefined }),
  }),
  powerGroup() {
    const room = mainRoom();
    return { top: room && !room.isBoss ? 94 : 55 };
  },
};

export function updateItemPos({ key, place, view }: HomeItem, sceneType: number): void {
  if (!view) return;
  const own = places[key];
  if (own) {
    Object.assign(view, own(sceneType));
    return;
  }
  const { type, top, bottom, left, right, hc, vc } = place;
  if (top !== undefined) view.top = top + (type === 1 || type === 3 ? topInset() : 0);
  if (bottom !== undefined) view.bottom = bottom + (type === 2 || type === 3 ? bottomInset() : 0);
  if (left !== undefined) view.left = left;
  if (right !== undefined) view.right = right;
  if (hc !== undefined) view.horizontalCenter = hc;
  if (vc !== undefined) view.verticalCenter = vc;
}
