import { bulletExtra } from '#data/creationRecords';
import { ItemUtils } from '#data/ItemUtils';
import { Outcome } from '#data/scenes';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Props, Struct } from '#platform/core/remote/calls';
import { Point } from '#platform/engine/geometry';
import { Player } from '#player/Player';
import { EntityTypeD } from '#scene/EntityTypeD';
import { RRoom } from '#scene/RRoom';
import { strengthen } from '#scene/rooms/strengthen';
import { SceneManager } from '#scene/SceneManager';
import { DynamicActivityCon } from '../../dynamic/DynamicActivityCon';
import type { MonsterNianData } from './MonsterNianData';

const OWN_SIDE = 1;
/** Seconds between two checks whether the boss has landed. Firecrackers can't hit the boss before it lands. */
const PAUSE = 0.2;

export interface LinkBossRoom extends Props<'LinkBossRoom'> {}

/**
 * The fight against the boss of an operator's activity. The player can use firecrackers, and buy the buff
 * "inspiration".
 */
export class LinkBossRoom extends RRoom {
  /** Number of times that the player has bought inspiration in this fight. */
  inspireTime = 0;

  override get isShowEndTime(): boolean {
    return true;
  }

  /** Current record of the activity. Looked up on each use, because a new list of activities replaces all records. */
  get record(): MonsterNianData | undefined {
    return DynamicActivityCon.in?.recordOf(this.actId);
  }

  /** End of the fight on the server's clock, in seconds; 0 if the activity is over. */
  getEndTime(): number {
    const boss = this.record?.getItemById(this.bossId);
    return boss ? boss.getStartTime() / 1000 + this.timeout : 0;
  }

  onPass(): void {
    this.#end(Outcome.VICTORY);
  }

  onFail(items: readonly Struct<'ItemInfo'>[]): void {
    this.#end(Outcome.DEFEAT, items);
  }

  #end(result: number, items?: readonly Struct<'ItemInfo'>[]): void {
    this.waiting = true;
    const drops = items && ItemUtils.decodeDropItems(items);
    SceneManager.in.battleOver(this.$eid, this.sceneType, this.battleId, result, drops);
  }

  override onRankUpdate(list: readonly Struct<'RRoomRankInfo'>[]): void {
    App.dispatch(Events.bossRankingChanged, list);
  }

  onLinkBossBullet(): void {
    const { record } = this;
    const rid = Player.in?.rid ?? 0;
    if (!record) return;
    if (this.monsterList.some(({ isDead, isEntend }) => !isDead && !isEntend)) {
      this.addOnceTimer(PAUSE, this.onLinkBossBullet);
      return;
    }
    const avatar = this.getPlayerAvatar(rid);
    EntityTypeD.createBullet(
      bulletExtra(
        { bId: record.bulletId },
        {
          sceneeid: this.$eid,
          casterrid: rid,
          castereid: avatar?.$eid ?? 0,
          side: OWN_SIDE,
          pos: Point.take(),
          right: avatar?.right ?? true,
        },
      ),
    );
  }

  onLinkBossBuff(): void {
    const { record } = this;
    if (!record) return;
    this.inspireTime++;
    const { buffId } = record;
    for (const hero of this.heroList) strengthen(hero, buffId);
    App.dispatch(Events.linkBossInspired);
  }
}

classes.register('LinkBossRoom', LinkBossRoom);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.linkBossInspired]: undefined;
  }
}
