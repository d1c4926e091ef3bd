/*
 * Registers the rooms for fights that the client calculates, as rows of differences from `LRoom`.
 * Loading the module runs the `featureRoom` calls, which build and register one class per row.
 * Handlers given in a row replace the default `onPass` and `onFail`, so they have to call `win` or
 * `lose` themselves to end the battle. Several first update the controller of their game mode,
 * which they look up with `use` and skip if it is absent.
 */
import { ItemUtils } from '#data/ItemUtils';
import { EXPERIENCE } from '#data/items';
import { use } from '#platform/core/classes';
import { UI } from '#ui/UI';
import { LRoom } from '../LRoom';
import { ownRid } from '../ownRid';
import { type FeatureRooms, featureRoom } from './featureRoom';
import { columnOf, paramOf } from './lookups';

// Rooms whose fight the client calculates, sorted by name.

featureRoom('DartCarRoom', LRoom, {
  onPass(items) {
    use('BodyguardCon')?.revengeSuccess();
    this.win(items);
  },
});

featureRoom('EncounterRoom', LRoom, { countDown: () => paramOf('ENCOUNT_ROOM_TIMEOUT') > 0 });

featureRoom('FairylandRoom', LRoom, {
  onPass(items, firstItems, star, exp) {
    const { fairylandId, startSeconds: time } = this;
    const dreams = use('FairylandCon');
    dreams?.setFairylandDungeonInfoPass(fairylandId, star);
    dreams?.set_isAutoChallenge(true);
    // Here `firstItems` travel only in the parameters and aren't merged into the drops, unlike in
    // TeamDungeonRoom.
    this.win(items, {
      fairylandId,
      star,
      firstItems: ItemUtils.decodeDropItems(firstItems),
      time,
      exp,
    });
  },
  onFail() {
    use('FairylandCon')?.set_isAutoChallenge(false);
    this.lose();
  },
});

featureRoom('KingHonorRobRoom', LRoom, {
  countDown: ({ timeout }) => timeout > 0,
  closes: ['CrossServerHonorStackView', 'HonorStackView', 'HonorLineUpView', 'HonorMatchLoadView'],
  created() {
    const honor = use('KingHonor');
    if (honor) honor.isPracticeMode = this.isPractice;
  },
});

featureRoom('KingRoom', LRoom, { countDown: () => paramOf('KING_ROOM_TIMEOUT') > 0 });

// An empty row keeps all defaults: no remaining time is shown, `onPass` wins with the items, and
// `onFail` loses without any.
featureRoom('LNpcRoom', LRoom, {});
featureRoom('TroubledBattleNpcRoom', LRoom, {});

featureRoom('MentorDungeonRoom', LRoom, {
  closes: ['DailySectChallengeWindowView'],
  onPass(items, exp) {
    // The experience arrives as a separate number, so it is appended as one more item to appear
    // among the drops.
    this.win([...items, { idx: 0, id: EXPERIENCE, num: exp, extra: '' }]);
  },
});

featureRoom('OverlordRoom', LRoom, {
  countDown: true,
  onPass() {
    // Without an argument, the battle ends with undefined drops instead of a decoded list.
    this.win();
  },
});

featureRoom('PartyPerBossRoom', LRoom, {
  countDown: true,
  onPass(items) {
    const boss = use('PartyPersonalBoss')?.getBossInfo(this.bossId);
    // 1 means that the boss is defeated.
    if (boss) boss.state = 1;
    this.win(items);
  },
});

featureRoom('PersonalBossRoom', LRoom, {
  // Evaluated whenever `isShowEndTime` is read, and converted to a boolean: a missing or zero
  // `time` hides the countdown.
  countDown: ({ personalId }) => columnOf('PersonalBossData', personalId, 'time'),
  onPass(time, rate, dropItems) {
    const boss = use('BossPerCon')?.getBossPersonalInfoById(this.personalId);
    if (boss) {
      boss.challengeTimes--;
      boss.isCanRush = true;
    }
    this.win(dropItems, { time, rate, bossId: this.personalId });
  },
  onFail() {
    this.lose(undefined, { time: this.startSeconds, rate: 0, bossId: this.personalId });
  },
});

featureRoom('ScrambleBossRoom', LRoom, {
  countDown: ({ bossId }) => columnOf('ContendData', bossId, 'time'),
  // The default `onFail` drops its arguments, so this override is needed to pass on the items of a
  // defeat.
  onFail(items) {
    this.lose(items);
  },
});

featureRoom('ScramblePkRoom', LRoom, { countDown: true });

featureRoom('TeamDungeonRoom', LRoom, {
  leftSide: 'players',
  countDown: ({ teamDungeonId }) => columnOf('ShuraMysteryData', teamDungeonId, 'starTime'),
  closes: ['CrossServerHallView'],
  onPass(items, firstItems, exp) {
    use('BodyguardCon')?.revengeSuccess();
    const dungeons = use('TeamDungeonCon');
    dungeons?.onTeamDungeonPass(this.teamDungeonId);
    dungeons?.set_curTeamDungeonTeamInfo(undefined);
    dungeons?.set_isAutoJoin(true);
    // With three `items` and two `firstItems`, the drops have five entries, and the parameters
    // repeat the last two.
    this.win([...items, ...firstItems], { firstItems: ItemUtils.decodeDropItems(firstItems), exp });
    UI.in.closeUI('RewardPreView');
  },
  onFail() {
    const dungeons = use('TeamDungeonCon');
    dungeons?.set_curTeamDungeonTeamInfo(undefined);
    dungeons?.set_isAutoJoin(false);
    this.lose();
    UI.in.closeUI('RewardPreView');
  },
  /** If the player's avatar is dead, the camera follows another hero of the team. */
  getSceneMaster() {
    // Without an agent, the lookup uses key 0.
    const avatar = this.heros.get(this.getAgentByRid(ownRid())?.avatareid ?? 0);
    if (avatar && !avatar.isDead) return avatar;
    return this.heroList.find(({ isDead }) => !isDead) ?? this.master;
  },
});

/**
 * Add each new room here too, because `Classes` takes its types from this list, while
 * `featureRoom` only registers the class at runtime.
 */
type Names =
  | 'DartCarRoom'
  | 'EncounterRoom'
  | 'FairylandRoom'
  | 'KingHonorRobRoom'
  | 'KingRoom'
  | 'LNpcRoom'
  | 'TroubledBattleNpcRoom'
  | 'MentorDungeonRoom'
  | 'OverlordRoom'
  | 'PartyPerBossRoom'
  | 'PersonalBossRoom'
  | 'ScrambleBossRoom'
  | 'ScramblePkRoom'
  | 'TeamDungeonRoom';
declare module '#platform/core/classes' {
  interface Classes extends FeatureRooms<Names, typeof LRoom> {}
}
