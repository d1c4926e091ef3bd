import { Data } from '#data/Data';
import { ItemUtils } from '#data/ItemUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA, type Of, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { LRoom } from './LRoom';

const RUN = 2;
const OWN_SIDE = 1;
const [VICTORY, DEFEAT] = [1, 2];

const tellPlot = (event: string) => App.dispatch(Events.plotEventRaised, { event });

/** A battle that a story leads: it begins behind the story's pictures, and the story says what comes of its end. */
export class PlotRoom extends LRoom {
  isLoadEnd = false;
  /** The pictures before it have been seen. */
  isEffectEnd = false;
  /** The story has heard of the end, or was still busy with somebody's words. */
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

  /** Whoever is done last calls it: the loading, or the pictures. */
  checkStartBattle(): void {
    if (this.isLoadEnd && this.isEffectEnd) this.onReadyEnterMap();
  }

  on_isPause(): void {
    if (this.isPause) this.stopAllMove();
  }

  override on_waveFinish(): void {
    if (this.waveFinish && this.wavePosType !== 3) this.playCameraMove = true;
    tellPlot('BCJSH');
    super.on_waveFinish();
  }

  /** The story lets the units go on. */
  override stopMoveCamera(): void {
    if (this.inMoveCamera) use('SceneManager')?.stopBattleWait();
  }

  stopAllMove(): void {
    for (const unit of this.objList) {
      if (!isA(unit, 'BattleRole') || unit.state !== RUN) continue;
      unit.idle();
      if (unit.side === OWN_SIDE) unit.changeDirection(true);
    }
  }

  /** Nothing in this game asks for it. */
  getFirstBoss(): Of<'Monster'> | undefined {
    return this.monsterList.find(({ isBoss }) => isBoss);
  }

  onPass(items: readonly Struct<'ItemInfo'>[]): void {
    this.end(VICTORY, items);
  }

  onFail(): void {
    this.end(DEFEAT);
  }

  private end(result: number, items?: readonly Struct<'ItemInfo'>[]): void {
    this.waiting = true;
    const drops = items && ItemUtils.decodeDropItems(items);
    use('SceneManager')?.battleOver(this.$eid, this.sceneType, this.battleId, result, drops);
  }

  override onBattleOver(): void {
    this.delTimer(this._delayTimeId);
    this._delayTimeId = this.addOnceTimer(Data.getSystemParam('ROUND_BATTLE_OVER_DELAY') ?? 0, () => {
      this._delayTimeId = 0;
      this.isEndTold = true;
      tellPlot('ZDJSH');
    });
  }
}

classes.register('PlotRoom', PlotRoom);
