import { ItemUtils } from '#data/ItemUtils';
import { App } from '#platform/core/App';
import { reach } from '#platform/core/classes';
import { UI } from '#ui/UI';
import { RRoom } from '../RRoom';
import { type Endings, featureRoom } from './featureRoom';
import { columnOf } from './lookups';

// Rooms that the server drives, by name.

/** The result comes to the player, as the notice of his mode. */
const toldElsewhere = {
  onPass(this: RRoom) {
    this.waiting = true;
  },
  onFail(this: RRoom) {
    this.waiting = true;
  },
};

/** What players take from one another, if anything, they hear elsewhere. */
const withoutItems = {
  onPass(this: RRoom & Endings) {
    this.win();
  },
};

featureRoom('BloodyBattleRoom', RRoom, {
  loading: 'WantedLoadingView',
  countDown: true,
  closes: ['CrossServerHallView', 'BossBloodyRoomView'],
  ...toldElsewhere,
});

featureRoom('BossBefailRoom', RRoom, {
  onPass(items) {
    const multiItems = items.length ? [{ items: ItemUtils.decodeDropItems(items), type: 1 }] : [];
    this.win(undefined, { multiItems });
  },
  onRankUpdate(list) {
    reach('Player')?.bossBefail?.onRank(list);
    App.dispatch('c360', list);
  },
});

const rankHonor = () => reach('KingHonor')?.reqKingHonorRank();
featureRoom('KingHonorRoom', RRoom, {
  countDown: true,
  closes: ['CrossServerHonorStackView', 'HonorStackView', 'HonorMatchLoadView', 'HonorLineUpView'],
  created() {
    const honor = reach('KingHonor');
    if (honor) honor.isPracticeMode = this.isPractice;
  },
  onPass() {
    this.win();
    rankHonor();
  },
  onFail() {
    this.lose();
    rankHonor();
  },
});

featureRoom('MarryDungeonRoom', RRoom, {
  created() {
    reach('FateCon')?.closeDialog();
    UI.in.closeUI('FateView');
  },
  ...toldElsewhere,
});

featureRoom('OfferRewardRoom', RRoom, {
  loading: 'WantedLoadingView',
  countDown: true,
  created() {
    UI.in.closeOpenedUI();
  },
  ...toldElsewhere,
  onRankUpdate(list) {
    reach('Wanted')?.onRankUpdate(list);
    App.dispatch('c360', list);
  },
});

featureRoom('PKRoom', RRoom, {
  countDown: true,
  closes: ['PassionChatChallengeWindowView'],
  ...withoutItems,
});

featureRoom('PartyDungeonRoom', RRoom, { countDown: true, closes: ['GuildView'], ...toldElsewhere });

featureRoom('PartyRoom', RRoom, {
  countDown: ({ bossId }) => columnOf('GuildBoss', bossId, 'timeLimit'),
  onFail(items) {
    this.lose(items);
  },
  on_totalHurt() {
    App.dispatch('c359', this.totalHurt);
  },
  onRankUpdate(list) {
    App.dispatch('c360', list);
  },
});

featureRoom('RNpcRoom', RRoom, {});

/** One player helps another through his round. */
featureRoom('SeekHelpRoom', RRoom, {
  closes: ['StageHelpWindowView', 'StageHelpView'],
  onPass(items) {
    this.win(items);
    reach('PlatformUtils')?.postGameLog(6);
  },
});

/** A fight for a node. */
featureRoom('ThreeRoom', RRoom, {
  countDown: ({ threeId }) => columnOf('AreaBattleData', threeId, 'battleTime'),
  closes: ['ThreeNodeView'],
  ...withoutItems,
});

featureRoom('TroubledBattleGroundRoom', RRoom, { countDown: true, ...withoutItems });
