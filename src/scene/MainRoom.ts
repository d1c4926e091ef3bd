import { ConstD } from '#data/ConstD';
import { bulletExtra } from '#data/creationRecords';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { ItemUtils } from '#data/ItemUtils';
import { LogType } from '#data/LogType';
import { Outcome } from '#data/scenes';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA, use } from '#platform/core/classes';
import { callLater } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { Props, Struct } from '#platform/core/remote/calls';
import { Point } from '#platform/engine/geometry';
import { assets } from '#platform/resources/assets';
import type { LoadingView } from '#platform/resources/Loader';
import { GameStatic } from '#ui/GameStatic';
import { SoundUtils } from '#ui/SoundUtils';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import type { RoomAgent } from './agents/RoomAgent';
import { CLEARING_BULLET, Leave, PlotEvent, WavePlaces } from './constants';
import { EntityTypeD } from './EntityTypeD';
import { LRoom } from './LRoom';
import { loadGround } from './map/nextGround';
import { ownRid } from './ownRid';
import { type PlayerRes, PreloadUtils } from './PreloadUtils';
import { SceneManager } from './SceneManager';

/** ID of the round in which all players can transform into a war spirit, even if they have none. */
const TRIAL_ROUND = 10030;
/** ID of the round before `TRIAL_ROUND`. The pictures of the war spirit are loaded during this round. */
const BEFORE_TRIAL = 10020;
/** Maximum number of frames to wait for the player's component for the main stage. */
const MAX_RETRIES = 4;
/** War spirit into which players without one transform in `TRIAL_ROUND`. */
const TRIAL_SPIRIT = 1;
/** Priority for loading the next round. Everything that the player opens is loaded first. */
const NEXT_ROUND_PRIORITY = -2;
/** Seconds between the start of a round and the loading of the next round. */
const PRELOAD_DELAY = 6;

/**
 * Round of the main stage. Killing monsters increases `power`. When it reaches `bossPower`, the player can
 * challenge the boss. The next round begins when the boss is defeated.
 */
export interface MainRoom extends Props<'MainRoom'> {}
export class MainRoom extends LRoom {
  #retries = 0;
  #delayId = 0;
  #isDelayOver = false;
  #isNextLoaded = false;
  /** Loads the pictures of the next round in advance. */
  #ahead: PreloadUtils | undefined;
  #dropNextGround = () => {};

  get bossCanChallenge(): boolean {
    return this.power >= this.bossPower;
  }

  override onCreate(): void {
    this.on_mainRoundId();
    this.on_lastRound();
    super.onCreate();
  }

  /** Name of the boss's pictures. Used by the window of the main stage. */
  getBossRes(): string {
    return Data.getItem('HeroData', this.bossId)?.heroResCfg.res ?? '';
  }

  /**
   * Tells the player's component for the main stage about the new round. If the player is still being
   * created, tries again in the next frames.
   */
  on_mainRoundId(): void {
    const stages = use('Player')?.stageHelp;
    if (stages) {
      this.#retries = 0;
      stages.onMainRoundId();
    } else if (this.#retries++ < MAX_RETRIES) {
      callLater(() => {
        if (!this.$isRemoved) this.on_mainRoundId();
      });
    } else GameLog.error('The player has no main stage component for round', this.mainRoundId);
  }

  on_lastRound(): void {
    if (this.lastRound) this.#endAutoChallenge();
  }

  override on_power(): void {
    super.on_power();
    if (!this.bossCanChallenge) return;
    App.dispatch(Events.plotEventRaised, { event: PlotEvent.BOSS_AVAILABLE });
    this.#challengeBySelf();
  }

  #challengeBySelf(): void {
    if (!GameStatic.isAutoChallange) return;
    const agent = this.getAgentByRid(ownRid());
    if (!isA(agent, 'LRoomAgent')) return;
    if (agent.reqBoss(false)) {
      UI.in.closeUI('StageHelpView');
      return;
    }
    this.#endAutoChallenge();
    // The player can't challenge the boss with a full bag. Shows a message in this case.
    use('BagItems')?.checkAllCapability();
  }

  on_isBoss(): void {
    if (!this.isBoss) return;
    if (this.wavePosType !== WavePlaces.NONE) this.playCameraMove = true;
    this.#loadAhead();
    this.#loadPrizes();
    SceneManager.in.onReqBoss(true, true);
    // Revives dead heroes, because they must take part in the fight against the boss.
    for (const hero of [...this.heroList]) {
      if (!hero.isDead) continue;
      this.deadHeros.delete(hero.$eid);
      hero.relive();
    }
    App.dispatch(Events.bossCalled);
  }

  /**
   * Loads the next round in advance, usually after `PRELOAD_DELAY` seconds. If `lastRound` is set, starts
   * immediately, because the player can enter the next chapter at any time.
   */
  override onReadyEnterMap(): void {
    super.onReadyEnterMap();
    this.addOnceTimer(this.lastRound ? 0 : PRELOAD_DELAY, this.#loadAhead);
  }

  #loadAhead(): void {
    if (this.#ahead || !this.isReady) return;
    this.#ahead = ObjectPool.pop(PreloadUtils);
    this.#ahead.priority = NEXT_ROUND_PRIORITY;
    this.#ahead.preloadResource(PreloadUtils.putSceneUrls([], this, 0, this.nextHeroIds, [this.#nextPlayer]));
    const map = Data.getItem('CopyData', this.posId)?.roundMap;
    if (map && map !== this.sceneId) this.#dropNextGround = loadGround(map, this);
  }

  /** Loads the icons of the items that the boss can drop. */
  #loadPrizes(): void {
    const { dropId, firstDropId } = Data.getItem('CopyData', this.mainRoundId) ?? {};
    const prizes = [dropId, firstDropId].flatMap(id => (id ? DropGroupUtils.getAllDropItems(id) : []));
    for (const { icon } of prizes) assets.getAsset(ConstD.getItemIcon(icon), () => {}, this);
  }

  #endAutoChallenge(): void {
    // Changing the property raises an event, even if the value is the same.
    if (GameStatic.isAutoChallange) GameStatic.isAutoChallange = false;
  }

  protected override onAgentAllHeroDead(agent: RoomAgent): void {
    super.onAgentAllHeroDead(agent);
    if (this.isBoss && agent.hold) this.#endAutoChallenge();
  }

  /** Kills all monsters except bosses. Monsters that can't be hit leave the scene instead. */
  override onClearMonster(): void {
    this.clearWaitMonster();
    for (const monster of [...this.monsterList]) {
      if (!monster.canbeHit && !monster.isBoss) monster.clientLeaveScene(Leave.AFTER_DEATH);
    }
    const rid = ownRid();
    const avatar = this.getPlayerAvatar(rid);
    EntityTypeD.createBullet(
      bulletExtra(
        { bId: CLEARING_BULLET },
        {
          sceneeid: this.$eid,
          casterrid: rid,
          castereid: avatar?.$eid ?? 0,
          pos: Point.take(),
          right: avatar?.right ?? true,
          isSpecial: true,
        },
      ),
    );
  }

  // End of a round

  onPass(
    _isFirst: boolean,
    items: readonly Struct<'ItemInfo'>[],
    firstItems: readonly Struct<'ItemInfo'>[],
  ): void {
    this.waiting = true;
    SoundUtils.playBattleSound(UISound.BOSS_KILL, this.hashCode);
    if (this.lastRound) this.#endAutoChallenge();
    const prizes = ItemUtils.decodeDropItems(items, firstItems);
    SceneManager.in.battleOver(this.$eid, this.sceneType, this.battleId, Outcome.VICTORY, prizes, {
      star: 0,
      starArr: [],
      dungeonId: this.mainRoundId,
      firstDrop: ItemUtils.decodeDropItems(firstItems),
      show: false,
    });
    use('PlatformUtils')?.postGameLog(LogType.STAGE_PASSED);
  }

  onFail(): void {
    this.waiting = true;
    SceneManager.in.battleOver(this.$eid, this.sceneType, this.battleId, Outcome.DEFEAT);
  }

  /**
   * Starts the next round when its pictures have loaded, but not before `ROUND_BATTLE_OVER_DELAY` seconds
   * have passed.
   */
  override onBattleOver(): void {
    this.#stopDelay();
    const seconds = Data.getSystemParam('ROUND_BATTLE_OVER_DELAY') ?? 0;
    this.#delayId = this.addOnceTimer(seconds, () => {
      this.#delayId = 0;
      this.#isDelayOver = true;
      this.#checkNextRound();
      App.dispatch(Events.plotEventRaised, { event: PlotEvent.BATTLE_OVER });
    });
    this.preloadNextRoundResource(() => this.onNextLoadComplete());
  }

  override onNextLoadComplete(): void {
    this.#isNextLoaded = true;
    this.#checkNextRound();
  }

  #checkNextRound(): void {
    if (!this.#isDelayOver || !this.#isNextLoaded) return;
    this.#stopDelay();
    this.getAgentByRid(ownRid())?.quit();
  }

  #stopDelay(): void {
    this.delTimer(this.#delayId);
    this.#delayId = 0;
    this.#isDelayOver = this.#isNextLoaded = false;
  }

  override leaveMap(reason?: number): void {
    // There is no loading screen between two rounds. If the next round already exists, its map shows the
    // ground of this round until the new ground has loaded.
    const next = SceneManager.in.room;
    const goesOn = this.waiting || this.lastRound;
    if (this.isSceneOpen && goesOn && isA(next, 'MainRoom')) this.mapView?.handOverGround();
    super.leaveMap(reason);
  }

  override onLeftMap(): void {
    this.removeOverTimeQuit();
    this.#stopDelay();
    this.#dropNextGround();
    this.#dropNextGround = () => {};
    this.#ahead?.destroy();
    if (this.#ahead) ObjectPool.push(this.#ahead);
    this.#ahead = undefined;
    super.onLeftMap();
  }

  // Preloading

  override preloadSceneResource(completion?: () => void, view?: LoadingView): void {
    const player = this.getPlayerInfo(this.mainRoundId === TRIAL_ROUND);
    this.preloadUtils?.preloadSceneResource(this, this.preloadHeroIds, [player], completion, view);
  }

  override preloadNextRoundResource(completion?: () => void, view?: LoadingView): void {
    this.preloadUtils?.preloadSceneResource(this, this.nextHeroIds, [this.#nextPlayer], completion, view);
  }

  get #nextPlayer(): PlayerRes {
    return this.getPlayerInfo(this.mainRoundId === BEFORE_TRIAL);
  }

  /** Returns the IDs that determine the appearance of the player's units. */
  getPlayerInfo(forceTransformation: boolean): PlayerRes {
    const player = use('Player');
    if (!player) return {};
    const transId = player.battleWarSpiritId || (forceTransformation ? TRIAL_SPIRIT : 0);
    return {
      avatarId: player.upAvatarId,
      soldierId: player.upSoldierId,
      petId: player.upPetId,
      periId: player.upPeriId,
      stoicId: player.upStoicId,
      fashionId: player.battlefashionId,
      weaponId: player.battleweaponId,
      transId,
      spiritId: player.battleSpiritId,
      spiritFashionId: player.battleSpiritFashionId,
      suitSkills: use('SuitCon')?.getSuitSkills(),
      soldierFashionId: use('SoldierCon')?.sysInfo?.getUpFashionId(),
      transFashionId: player.warSpirtCon?.getInfo(transId)?.selectExteId,
    };
  }
}

classes.register('MainRoom', MainRoom);
