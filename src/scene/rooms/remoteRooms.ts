import { ItemUtils } from '#data/ItemUtils';
import { LogType } from '#data/LogType';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { UI } from '#ui/UI';
import { RRoom } from '../RRoom';
import { type Endings, type FeatureRooms, featureRoom } from './featureRoom';
import { columnOf } from './lookups';

// Rooms whose fight the server controls, sorted by name.

/** Method for rooms in which a team fights. `TeamStatusView` shows the damage of each member, which `Wanted` stores. */
export const withShares = {
  onRankUpdate(list: readonly Struct<'RRoomRankInfo'>[]) {
    use('Wanted')?.onRankUpdate(list);
    App.dispatch(Events.bossRankingChanged, list);
  },
};

/** Methods for rooms whose result is shown by the class of the game mode, for example `PartyDungeonCon`. */
const withoutResult = {
  ...withShares,
  onPass(this: RRoom) {
    this.waiting = true;
  },
  onFail(this: RRoom) {
    this.waiting = true;
  },
};

/** Method for rooms whose result window shows no items after a victory. */
const withoutItems = {
  onPass(this: RRoom & Endings) {
    this.win();
  },
};

featureRoom('BloodyBattleRoom', RRoom, {
  leftSide: 'players',
  loading: 'WantedLoadingView',
  countDown: true,
  closes: ['CrossServerHallView', 'BossBloodyRoomView'],
  ...withoutResult,
});

featureRoom('BossBefailRoom', RRoom, {
  leftSide: 'players',
  onPass(items) {
    const multiItems = items.length ? [{ items: ItemUtils.decodeDropItems(items), type: 1 }] : [];
    this.win(undefined, { multiItems });
  },
  onRankUpdate(list) {
    use('Player')?.bossBefail?.onRank(list);
    App.dispatch(Events.bossRankingChanged, list);
  },
});

const requestHonorRank = () => use('KingHonor')?.reqKingHonorRank();
featureRoom('KingHonorRoom', RRoom, {
  leftSide: 'camp',
  countDown: true,
  closes: ['CrossServerHonorStackView', 'HonorStackView', 'HonorMatchLoadView', 'HonorLineUpView'],
  created() {
    const honor = use('KingHonor');
    if (honor) honor.isPracticeMode = this.isPractice;
  },
  onPass() {
    this.win();
    requestHonorRank();
  },
  onFail() {
    this.lose();
    requestHonorRank();
  },
});

featureRoom('MarryDungeonRoom', RRoom, {
  leftSide: 'players',
  created() {
    use('FateCon')?.closeDialog();
    UI.in.closeUI('FateView');
  },
  ...withoutResult,
});

featureRoom('OfferRewardRoom', RRoom, {
  leftSide: 'players',
  loading: 'WantedLoadingView',
  countDown: true,
  closes: 'all',
  ...withoutResult,
});

featureRoom('PKRoom', RRoom, {
  leftSide: 'camp',
  countDown: true,
  closes: ['PassionChatChallengeWindowView'],
  ...withoutItems,
});

featureRoom('PartyDungeonRoom', RRoom, {
  leftSide: 'players',
  countDown: true,
  closes: ['GuildView'],
  ...withoutResult,
});

featureRoom('PartyRoom', RRoom, {
  countDown: ({ bossId }) => columnOf('GuildBoss', bossId, 'timeLimit'),
  onFail(items) {
    this.lose(items);
  },
  on_totalHurt() {
    App.dispatch(Events.guildDamageChanged, this.totalHurt);
  },
  onRankUpdate(list) {
    App.dispatch(Events.bossRankingChanged, list);
  },
});

featureRoom('RNpcRoom', RRoom, {});

/** Room in which a player helps another player with a round of the main stage. */
featureRoom('SeekHelpRoom', RRoom, {
  leftSide: 'players',
  closes: ['StageHelpWindowView', 'StageHelpView'],
  ...withShares,
  onPass(items) {
    this.win(items);
    use('PlatformUtils')?.postGameLog(LogType.STAGE_PASSED);
  },
});

/** Room for a fight between teams of the three camps. */
featureRoom('ThreeRoom', RRoom, {
  leftSide: 'camp',
  countDown: ({ threeId }) => columnOf('AreaBattleData', threeId, 'battleTime'),
  closes: ['ThreeNodeView'],
  ...withoutItems,
});

featureRoom('TroubledBattleGroundRoom', RRoom, {
  leftSide: 'camp',
  countDown: true,
  ...withoutItems,
});

type Names =
  | 'BloodyBattleRoom'
  | 'BossBefailRoom'
  | 'KingHonorRoom'
  | 'MarryDungeonRoom'
  | 'OfferRewardRoom'
  | 'PKRoom'
  | 'PartyDungeonRoom'
  | 'PartyRoom'
  | 'RNpcRoom'
  | 'SeekHelpRoom'
  | 'ThreeRoom'
  | 'TroubledBattleGroundRoom';
declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<Names, typeof RRoom> {}
}
