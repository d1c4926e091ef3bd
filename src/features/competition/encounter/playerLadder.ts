/*
 * Adds the handlers for the server's ladder answers to `Player`, so that `this` in them is the
 * player. A handler first stores the new rank or reward state on the player, then dispatches an
 * event or shows a result, and lets `RedManager` check the red points that depend on it. Answers
 * with a `ret` code change nothing on the player if the code is a refusal.
 */
import { ItemUtils } from '#data/ItemUtils';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { addParts } from '#platform/core/addParts';
import type { Handles } from '#platform/core/remote/calls';
import { showRewards } from '#player/answers/showRewards';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { ladderCalls } from './calls';

/** Red point code for the whole encounter ladder. */
const LADDER = 20_100;
/** Red point code for winning challenges without a fight. */
const SWEEP = 20_107;

const check = (code: number) => RedManager.addCheckType(code);

export type Ladder = Handles<typeof ladderCalls>;

/** Handles the server's answers about the encounter ladder. The windows send the requests. */
const ladder: Ladder & ThisType<Player> = {
  onGetEncounterList(rank, list) {
    this.encounterRank = rank;
    App.dispatch(Events.opponentsKnown, { rank, list });
    check(LADDER);
  },

  onChallengeEncounter(ret) {
    if (!isRefused(ret)) UI.in.closeUI('EncounterBattleStackView');
  },

  onMopEncounter(ret, _times, items) {
    if (isRefused(ret)) return;
    showRewards(items);
    App.dispatch(Events.ladderCountChanged);
    check(SWEEP);
  },

  onEncounterBuyCount(ret) {
    if (isRefused(ret)) return;
    UI.in.closeUI('EncountBattleShopView');
    App.dispatch(Events.ladderCountChanged);
  },

  onGetEncounterLog(logs) {
    App.dispatch(Events.ladderLogKnown, logs);
  },

  onAddEncounterLog(log) {
    App.dispatch(Events.ladderLogAdded, log);
  },

  // The rank is stored before the scene handles the end of the battle. Both ranks go along with
  // the result, since `encounterRank` no longer holds the old one. Outside a room, the room ID
  // falls back to 0.
  onEncounterEnd(_rid, _id, result, oldrank, rank, items) {
    this.encounterRank = rank;
    check(LADDER);
    const scenes = SceneManager.in;
    const drops = ItemUtils.decodeDropItems(items);
    scenes.battleOver(scenes.room?.$eid ?? 0, SceneType.LADDER, 0, result, drops, { oldrank, rank });
  },

  // A reward counts as claimable if there was a rank and an award, and it hasn't been claimed:
  // rank 12, award 3, `isGot` false gives true, while rank 0 gives false.
  onReqEncounterAward(rank, award, isGot) {
    this.encounterLastRank = rank;
    this.encounterReward = rank !== 0 && award !== 0 && !isGot;
    App.dispatch(Events.ladderAwardKnown, { canGet: this.encounterReward });
    check(LADDER);
  },

  onGetEncounterAward(ret, _award, items) {
    if (!isRefused(ret)) {
      if (items.length) showRewards(items);
      this.encounterReward = false;
      App.dispatch(Events.ladderAwardKnown, { canGet: false });
    }
    check(LADDER);
  },
};

addParts(Player, ladder);

/**
 * Gives the type `Player` the handlers that `addParts` adds at run time. Neither works without the
 * other.
 */
declare module '#player/Player' {
  interface Player extends Ladder {}
}
