import { Timer } from '#platform/core/Timer';
import { PlayerCom } from '../PlayerCom';
import type { TeamRecord } from './TeamRecord';

export type TeamSwitch = 'join' | 'full' | 'later';

/** Returns the team with the most members. */
export const fullestOf = <T extends TeamRecord>(teams: readonly T[]): T | undefined =>
  [...teams].sort((a, b) => b.memberNum - a.memberNum)[0];

/**
 * Adds two options to the team component of a game mode: joining teams automatically, and starting the fight after a
 * minute. The second one only works for the team's leader. `TeamSwitches` shows the options. Subclasses implement:
 *
 *   protected mayEnter(showsMessage = false) { return SceneManager.in.checkCanEnterScene(SCENE, showsMessage); }
 *   protected startByItself() { this.reqStartDungeon(); }
 *   protected tellSwitch(which: TeamSwitch) { App.dispatch(…); }
 */
export function startingLater<B extends abstract new (...args: any[]) => PlayerCom>(Base: B) {
  abstract class StartingLater extends Base {
    readonly autoChallengeTimer_second = new Timer(1000, 60);
    #joins = true;
    #startsLater = true;

    abstract get isLeader(): boolean;
    /**
     * Returns whether the player can enter the scene of the fight now. With `showsMessage`, shows the reason
     * if not.
     */
    protected abstract mayEnter(showsMessage?: boolean): boolean;
    protected abstract startByItself(): void;
    protected abstract tellSwitch(which: TeamSwitch): void;

    override onCreate(): void {
      super.onCreate();
      this.autoChallengeTimer_second.addListener('complete', () => this.startByItself());
    }

    override onDestroy(): void {
      this.autoChallengeTimer_second.stop();
      super.onDestroy();
    }

    get isAutoJoin(): boolean {
      return this.#joins && this.mayEnter();
    }
    /** Like the other setters, ignores values other than true and false, which extensions can pass. */
    set_isAutoJoin(value: boolean): void {
      if (typeof value !== 'boolean' || value === this.#joins) return;
      this.#joins = value;
      this.tellSwitch('join');
    }

    get isAutoChallenge_second(): boolean {
      return this.#startsLater && this.isLeader;
    }
    set_isAutoChallenge_second(value: boolean): void {
      if (typeof value !== 'boolean' || value === this.#startsLater) return;
      this.#startsLater = value && this.isLeader;
      const timer = this.autoChallengeTimer_second;
      if (!this.#startsLater) timer.reset();
      else if (!timer.running) {
        timer.reset();
        if (this.mayEnter(true)) timer.start();
      }
      this.tellSwitch('later');
    }

    /** Restarts the countdown to the fight. Called when the team has changed. */
    protected restartLater(): void {
      this.autoChallengeTimer_second.reset();
      if (this.isAutoChallenge_second && this.mayEnter()) this.autoChallengeTimer_second.start();
    }
  }
  return StartingLater;
}

/**
 * Base class for game modes in which the fight starts 5 seconds after the team is full. Contains the player's
 * team.
 */
export abstract class TeamStarts<T extends TeamRecord = TeamRecord> extends startingLater(PlayerCom) {
  /** Checks each second whether the team is full. */
  readonly autoChallengeTimer_full = new Timer(1000);
  readonly autoChallengeTimer = new Timer(1000, 5);
  #startsFull = true;
  #team: T | undefined;

  override onCreate(): void {
    super.onCreate();
    this.autoChallengeTimer_full.addListener('tick', () => this.checkIsFullTeam());
    this.autoChallengeTimer.addListener('complete', () => this.startByItself());
  }

  override onDestroy(): void {
    this.stopAutoChallenge();
    super.onDestroy();
  }

  get team(): T | undefined {
    return this.#team;
  }
  get isLeader(): boolean {
    return !!this.#team && this.#team.leaderRid === this.owner.rid;
  }

  /** Replaces or removes the player's team. Returns false if `team` already was the player's team. */
  protected setTeam(team: T | undefined): boolean {
    if (team === this.#team) return false;
    this.#team = team;
    this.resetTimers();
    this.restartLater();
    if (this.#startsFull && this.mayEnter()) this.autoChallengeTimer_full.start();
    return true;
  }

  get isAutoChallenge_full(): boolean {
    return this.#startsFull && this.isLeader;
  }
  set_isAutoChallenge_full(value: boolean): void {
    if (typeof value !== 'boolean' || value === this.#startsFull) return;
    this.#startsFull = value && this.isLeader;
    this.autoChallengeTimer_full.reset();
    this.autoChallengeTimer.reset();
    if (this.#startsFull) {
      if (this.mayEnter(true)) this.autoChallengeTimer_full.start();
      this.checkIsFullTeam();
    }
    this.tellSwitch('full');
  }

  protected resetTimers(): void {
    this.autoChallengeTimer_second.reset();
    this.autoChallengeTimer_full.reset();
    this.autoChallengeTimer.reset();
  }

  /** Starts the countdown of a full team, and cancels it when a member has left. */
  checkIsFullTeam(): void {
    if (!this.isAutoChallenge_full) return;
    const timer = this.autoChallengeTimer;
    const isFull = !!this.#team?.isFull;
    if (isFull === timer.running) return;
    timer.reset();
    if (isFull && this.mayEnter(true)) timer.start();
    this.tellSwitch('full');
  }

  /** Stops the countdowns when the page closes. */
  stopAutoChallenge(): void {
    this.autoChallengeTimer_second.stop();
    this.autoChallengeTimer_full.stop();
    this.autoChallengeTimer.stop();
  }

  /** Restarts the timers if the fight can be entered. Called when the page refreshes its options. */
  updateStartChallenge(): void {
    if (!this.mayEnter()) return;
    this.autoChallengeTimer_full.reset();
    this.autoChallengeTimer_full.start();
    if (this.isAutoChallenge_second) this.restartLater();
  }
}
