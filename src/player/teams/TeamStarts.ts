import { Timer } from '#platform/core/Timer';
import { PlayerCom } from '../PlayerCom';
import type { TeamRecord } from './TeamRecord';

export type TeamSwitch = 'join' | 'full' | 'later';

/**
 * What goes by itself in all modes with teams: the player joins one, and his own starts after a while. The switches are
 * the player's and hold for all his teams; only a leader starts anything. `TeamSwitches` shows them.
 *
 *   protected mayEnter(isAsked: boolean) { return !!use('SceneManager')?.checkCanEnterScene(SCENE, isAsked); }
 *   protected startByItself() { this.reqStartDungeon(); }
 *   protected tellSwitch(which: TeamSwitch) { App.dispatch(…); }
 */
export function startingLater<B extends abstract new (...args: any[]) => PlayerCom>(Base: B) {
  abstract class StartingLater extends Base {
    /** Until a team starts anyway. */
    readonly autoChallengeTimer_second = new Timer(1000, 60);
    #joins = true;
    #startsLater = true;

    abstract get isLeader(): boolean;
    /** Whether the fight's scene can be entered now. Who has asked for it hears why not. */
    protected abstract mayEnter(isAsked: boolean): boolean;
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
      return this.#joins && this.mayEnter(false);
    }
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
        this.run(timer, true);
      }
      this.tellSwitch('later');
    }

    /** For a team that has just come, or gone. */
    protected restartLater(): void {
      this.autoChallengeTimer_second.reset();
      if (this.isAutoChallenge_second) this.run(this.autoChallengeTimer_second);
    }

    protected run(timer: Timer, isAsked = false): void {
      if (this.mayEnter(isAsked)) timer.start();
    }
  }
  return StartingLater;
}

/** The player's team of a mode, which starts a moment after it is full as well. */
export abstract class TeamStarts<T extends TeamRecord = TeamRecord> extends startingLater(PlayerCom) {
  /** The look whether a team is full, and the moment before a full one starts. */
  readonly autoChallengeTimer_full = new Timer(1000);
  readonly autoChallengeTimer = new Timer(1000, 5);
  #team: T | undefined = undefined;
  #startsFull = true;

  override onCreate(): void {
    super.onCreate();
    this.autoChallengeTimer.addListener('complete', () => this.startByItself());
    this.autoChallengeTimer_full.addListener('tick', () => this.#startsFull && this.checkIsFullTeam());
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

  /** Tells whether it is another one than before. */
  protected setTeam(team: T | undefined): boolean {
    if (team === this.#team) return false;
    this.#team = team;
    this.resetTimers();
    this.restartLater();
    // Without a team there is nothing to look at.
    if (team && this.#startsFull) this.run(this.autoChallengeTimer_full);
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
      this.run(this.autoChallengeTimer_full, true);
      this.checkIsFullTeam();
    }
    this.tellSwitch('full');
  }

  protected resetTimers(): void {
    this.autoChallengeTimer_second.reset();
    this.autoChallengeTimer_full.reset();
    this.autoChallengeTimer.reset();
  }

  checkIsFullTeam(): void {
    if (!this.isLeader) return;
    const { autoChallengeTimer: timer } = this;
    if (this.#team?.isFull && !timer.running) {
      timer.reset();
      this.run(timer, true);
      this.tellSwitch('full');
    } else if (!this.#team?.isFull && timer.running) timer.reset();
  }

  /** The counts stay. */
  stopAutoChallenge(): void {
    this.autoChallengeTimer_second.stop();
    this.autoChallengeTimer_full.stop();
    this.autoChallengeTimer.stop();
  }

  updateStartChallenge(): void {
    if (!this.mayEnter(false)) return;
    const timers = [
      this.autoChallengeTimer_full,
      ...(this.isAutoChallenge_second ? [this.autoChallengeTimer_second] : []),
    ];
    for (const timer of timers) {
      timer.reset();
      timer.start();
    }
  }
}
