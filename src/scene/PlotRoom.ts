import { Data } from '#data/Data';
import { ItemUtils } from '#data/ItemUtils';
import { Outcome } from '#data/scenes';
import { State } from '#data/unitStates';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA, type Of } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { PlotEvent, WavePlaces } from './constants';
import { LRoom } from './LRoom';
import { SceneManager } from './SceneManager';

/** Value of `side` for the units on the player's side. */
const OWN_SIDE = 1;

const tellPlot = (event: string) => App.dispatch(Events.plotEventRaised, { event });

/**
 * Battle that belongs to a plot. It begins after the plot's opening animation. The plot determines what
 * follows the battle.
 */
export class PlotRoom extends LRoom {
  isLoadEnd = false;
  /** Whether the opening animation has ended. */
  isEffectEnd = false;
  /**
   * Whether the event `BATTLE_OVER` was raised. A plot that was showing a dialog at this
   * time has missed the event, and reads this property instead.
   */
  isEndTold = false;
  private _delayTimeId = 0;

  override get leftSide(): 'players' {
    return 'players';
  }

  override get loadingUIName(): string {
    return 'PlotLoadingView';
  }

  override onDestroy(): void {
    this.isLoadEnd = this.isEffectEnd = this.isEndTold = false;
    this._delayTimeId = 0;
    super.onDestroy();
  }

  override sendMapReady(): void {
    this.isLoadEnd = true;
    this.checkStartBattle();
  }

  /** Starts the battle if the map has loaded and the opening animation has ended. */
  checkStartBattle(): void {
    if (this.isLoadEnd && this.isEffectEnd) this.onReadyEnterMap();
  }

  on_isPause(): void {
    if (this.isPause) this.stopAllMove();
  }

  override on_waveFinish(): void {
    if (this.waveFinish && this.wavePosType !== WavePlaces.NONE) this.playCameraMove = true;
    tellPlot(PlotEvent.WAVE_OVER);
    super.on_waveFinish();
  }

  /**
   * Ends the pause of the battle, but not the camera movement. The plot ends the camera movement by setting
   * `inMoveCamera`.
   */
  override stopMoveCamera(): void {
    if (this.inMoveCamera) SceneManager.in.stopBattleWait();
  }

  stopAllMove(): void {
    for (const unit of this.objList) {
      if (!isA(unit, 'BattleRole') || unit.state !== State.RUN) continue;
      unit.idle();
      if (unit.side === OWN_SIDE) unit.changeDirection(true);
    }
  }

  getFirstBoss(): Of<'Monster'> | undefined {
    return this.monsterList.find(({ isBoss }) => isBoss);
  }

  onPass(items: readonly Struct<'ItemInfo'>[]): void {
    this.#end(Outcome.VICTORY, items);
  }

  onFail(): void {
    this.#end(Outcome.DEFEAT);
  }

  #end(result: number, items?: readonly Struct<'ItemInfo'>[]): void {
    this.waiting = true;
    const drops = items && ItemUtils.decodeDropItems(items);
    SceneManager.in.battleOver(this.$eid, this.sceneType, this.battleId, result, drops);
  }

  override onBattleOver(): void {
    this.delTimer(this._delayTimeId);
    this._delayTimeId = this.addOnceTimer(Data.getSystemParam('ROUND_BATTLE_OVER_DELAY') ?? 0, () => {
      this._delayTimeId = 0;
      this.isEndTold = true;
      tellPlot(PlotEvent.BATTLE_OVER);
    });
  }
}

classes.register('PlotRoom', PlotRoom);
