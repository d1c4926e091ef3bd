import { Data } from '#data/Data';
import { EXPERIENCE, Item } from '#data/items';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { addParts } from '#platform/core/addParts';
import type { Handles } from '#platform/core/remote/calls';
import { showRewards } from '#player/answers/showRewards';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { pay } from '#ui/common/pay';
import { UI } from '#ui/UI';
import type { towerCalls } from './calls';
import { canAutoPass, FLOORS_OF_LAYER, floorsOf } from './floors';

/** Value of `kind` that requests the doubled award, which costs money. */
const PAID = 2;

export interface Tower extends Handles<typeof towerCalls> {
  /** Requests the fight for the next floor. Returns true if the request was sent. */
  challengeEverydayTower(showTips?: boolean): boolean;
  /** True if there is a next floor and the player's level allows it. */
  hasNextFloor(): boolean;
  reqAutoPassTower(): void;
  reqTowerFirstAward(kind?: number): void;
  /** Returns the number of a floor, from 1. Returns 0 for an unknown ID. */
  getTowerStage(towerId: number): number;
}

/** Requests and answers of the daily tower. */
const tower: Tower & ThisType<Player> = {
  challengeEverydayTower(showTips = true) {
    if (!canEnter(this, showTips)) return false;
    this.hall.challengeEverydayTower();
    this._dungeonController?.triggerRedTip();
    return true;
  },

  hasNextFloor() {
    const { next } = floorsOf(this.maxTowerId);
    return !!next && this.level >= (next.minLv ?? 0);
  },

  reqAutoPassTower() {
    if (!canEnter(this, true)) return;
    const { next } = floorsOf(this.maxTowerId);
    if (next && canAutoPass(next)) this.hall.reqAutoPassTower();
  },

  reqTowerFirstAward(kind = 1) {
    const request = () => this.hall.reqTowerFirstAward(kind);
    if (kind !== PAID) return request();
    const moneyType = Data.getSystemParam('TOWER_FIRST_COST_TYPE') ?? 0;
    const num = Data.getSystemParam('TOWER_FIRST_COST_NUM') ?? 0;
    pay(this, { currencyArr: [{ moneyType, num }] }, { key: 'reqTowerFirstAward' }, request);
  },

  getTowerStage(towerId) {
    const row = Data.getItem('TowerData', towerId);
    return row ? FLOORS_OF_LAYER * (row.layer - 1) + row.floor : 0;
  },

  onChallengeEverydayTower(ret) {
    if (ret) {
      this._dungeonController?.autoTower.set(false);
      return Prompt.msgId(ret);
    }
    UI.in.closeUI('DungeonView');
    UI.in.closeUI('SuccessPromoteWindow');
  },

  onSweepEverydayTower(ret, items) {
    if (!isRefused(ret)) showRewards(items);
    App.dispatch(Events.towerSwept, { result: ret });
    if (!ret) this._dungeonController?.triggerRedTip();
  },

  onAutoPassTower(ret, exp, items) {
    if (isRefused(ret)) return;
    const gained = exp ? [{ id: EXPERIENCE, num: exp, extra: '' }, ...items] : items;
    const passItems = gained.flatMap(({ id, num, extra }) => Item.getItemObject(0, id, num, extra) ?? []);
    UI.in.openUI('DungeonOneStageView', { passItems });
  },

  onTowerFirstAward(ret) {
    if (!isRefused(ret)) UI.in.closeUI('SuccessPromoteWindow');
  },

  onChallengeMaterialPlot(ret) {
    this._dungeonController?.onChallengeMaterialPlot(ret);
    UI.in.closeUI('SuccessPromoteWindow');
  },
};

/** Returns true if the bag has room and the player can leave the current scene. */
function canEnter({ _items }: Player, showTips: boolean): boolean {
  if (!_items?.checkAllCapability(showTips)) return false;
  return SceneManager.in.checkCanEnterScene(SceneType.TOWER, showTips);
}

addParts(Player, tower);

declare module '#player/Player' {
  interface Player extends Tower {}
}
