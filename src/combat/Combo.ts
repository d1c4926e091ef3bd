import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { RoomAgent } from '#scene/agents/RoomAgent';
import { ownBuff } from './Buff';
import { maskedRow, plain } from './masked';

/**
 * Counts the hits of one player as a combo. Each combo level can give a buff to the player's units. The combo
 * ends if the next hit takes too long.
 */
export class Combo extends GameCom<RoomAgent> {
  isInCombo = false;
  totalCount = 0;
  curLevel = 0;
  curLevelData: Loaded<'CaromData'> | undefined;
  maxLevel = 0;
  _comboDataMap = new Map<number, Loaded<'CaromData'>>();
  _stopTime = 0;
  _addBuffId = 0;
  /** Total number of hits at which each level ends. The first entry is for level 1. */
  #totals: number[] = [];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('CaromData')) this._comboDataMap.set(row.caromLv || 0, row);
    this.maxLevel = Math.max(0, ...this._comboDataMap.keys());
    let total = 0;
    this.#totals = Array.from({ length: this.maxLevel }, (_, index) => {
      total += this._comboDataMap.get(index + 1)?.caromLvUp || 0;
      return total;
    });
  }

  override onDestroy(): void {
    super.onDestroy();
    this.#clear();
    this._comboDataMap.clear();
    this.maxLevel = 0;
  }

  start(): void {
    this.#clear();
    this.isInCombo = true;
  }

  stop(): void {
    if (!this.isInCombo) return;
    this.#changeBuff(0);
    this.#clear();
    if (this.owner.hold) App.dispatch(Events.comboEnded);
  }

  noticeMaxComboCount(weight: number): void {
    if (!weight) return;
    if (!this.isInCombo) this.start();
    this.totalCount += weight;
    if (!this.calculateNewLevel()) {
      this.stop();
      return;
    }
    const row = maskedRow('CaromData', this.curLevelData!.id);
    this._stopTime = plain(row?.time, 1000);
    this.#changeBuff(plain(row?.caromBuff));
    if (this.owner.hold) App.dispatch(Events.comboGrew, { combo: this });
  }

  onEnterFrame(dt: number): void {
    if (this._stopTime <= 0) return;
    this._stopTime -= dt;
    if (this._stopTime <= 0) this.stop();
  }

  /** Returns the combo level for a number of hits. The last level has no upper limit. */
  getComboLevelByCount(count: number): number {
    const index = this.#totals.findIndex((total, i) => this._comboDataMap.has(i + 1) && total >= count);
    return index < 0 ? this.maxLevel : index + 1;
  }

  calculateNewLevel(): boolean {
    this.curLevel = this.getComboLevelByCount(Math.floor(this.totalCount));
    this.curLevelData = this.curLevel ? this._comboDataMap.get(this.curLevel) : undefined;
    return !!this.curLevelData;
  }

  /** Replaces the buff of all living units of the player. With 0, only removes the previous buff. */
  #changeBuff(buffId: number): void {
    const before = this._addBuffId;
    if (buffId === before) return;
    this._addBuffId = buffId;
    for (const unit of this.owner.getRoles()) {
      if (unit.isDead) continue;
      if (before) unit.buff.delBuffId(before);
      if (buffId) unit.buff.addBuff(buffId, ownBuff(unit, buffId));
    }
  }

  #clear(): void {
    this.isInCombo = false;
    this.totalCount = this.curLevel = this._stopTime = this._addBuffId = 0;
    this.curLevelData = undefined;
  }
}

classes.register('com.Combo', Combo);
