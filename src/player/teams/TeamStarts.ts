import { Timer } from '#platform/core/Timer';
import { AutoStart } from '#ui/common/AutoStart';
import { PlayerCom } from '../PlayerCom';
import type { TeamRecord } from './TeamRecord';

export type TeamSwitch = 'join' | 'full' | 'later';

/**
 * What goes by itself in all modes with teams: the player joins one, and his own starts after a while. The switches are
 * the player's and hold for all his teams, until a refusal; only a leader starts anything. `TeamSwitches` shows them.
 *
 *   protected mayEnter(isAsked: boolean) { return !!use('SceneManager')?.checkCanEnterScene(SCENE, isAsked); }
 *   protected startByItself() { return this.reqStartDungeon(); }
 *   protected tellSwitch(which: TeamSwitch) { App.dispatch(…); }
 */
export function startingLater<B extends abstract new (...args: any[]) => PlayerCom>(Base: B) {
  abstract class StartingLater extends Base {
    protected readonly mayStart = () => this.isLeader && this.mayEnter(false);
    /** Until a team starts anyway. */
    readonly autoChallengeTimer_second = new AutoStart(60, () => this.startByItself(), this.mayStart, true);
    /** Leaders who have sent the player away. */
    readonly #expelledBy = new Set<number>();
    #joins = true;
    #gains = true;

    abstract get isLeader(): boolean;
    /** Whether the fight's scene can be entered now. Who has asked for it hears why not. */
    protected abstract mayEnter(isAsked: boolean): boolean;
    /** `false` when the request couldn't be sent. */
    protected abstract startByItself(): unknown;
    protected abstract tellSwitch(which: TeamSwitch): void;

    /** What he has had today was told before. */
    override onCreate(): void {
      super.onCreate();
      this.triggerRedTip();
    }

    override onDestroy(): void {
      this.stopAutoChallenge();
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

    /** He doesn't come back by himself. */
    expelledFrom(team: TeamRecord | undefined): void {
      if (team) this.#expelledBy.add(team.leaderRid);
    }
    fullestOf<T extends TeamRecord>(teams: T[]): T | undefined {
      teams.sort((a, b) => b.memberNum - a.memberNum);
      return teams.find(({ leaderRid }) => !this.#expelledBy.has(leaderRid));
    }

    /** Who has nothing left to gain today joins no more by himself, until he wishes so or the next day comes. */
    protected followGains(canGain: boolean): void {
      if (canGain === this.#gains) return;
      this.#gains = canGain;
      this.set_isAutoJoin(canGain);
    }

    get isAutoChallenge_second(): boolean {
      return this.autoChallengeTimer_second.isOn && this.isLeader;
    }
    set_isAutoChallenge_second(value: boolean): void {
      const timer = this.autoChallengeTimer_second;
      if (typeof value !== 'boolean' || value === timer.isOn) return;
      timer.set(value && this.isLeader && this.mayEnter(true));
      this.tellSwitch('later');
    }

    /** The server won't have it: nothing is tried again by itself. */
    protected startRefused(): void {
      this.set_isAutoChallenge_second(false);
    }

    /** For a team that has just come, or gone. */
    protected restartLater(): void {
      if (this.isLeader) this.autoChallengeTimer_second.restart();
      else this.autoChallengeTimer_second.reset();
    }

    /** The page has gone. */
    stopAutoChallenge(): void {
      this.autoChallengeTimer_second.stop();
    }
    /** It shows. */
    updateStartChallenge(): void {
      this.restartLater();
    }
  }
  return StartingLater;
}

/** The player's team of a mode, which starts a moment after it is full as well. */
export abstract class TeamStarts<T extends TeamRecord = TeamRecord> extends startingLater(PlayerCom) {
  /** The look whether a team is full, and the moment before a full one starts. */
  readonly autoChallengeTimer_full = new Timer(1000);
  readonly autoChallengeTimer = new AutoStart(5, () => this.startByItself(), this.mayStart, true);
  #team: T | undefined = undefined;

  override onCreate(): void {
    super.onCreate();
    this.autoChallengeTimer_full.addListener('tick', () => this.checkIsFullTeam());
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
    this.updateStartChallenge();
    return true;
  }

  get isAutoChallenge_full(): boolean {
    return this.autoChallengeTimer.isOn && this.isLeader;
  }
  set_isAutoChallenge_full(value: boolean): void {
    const timer = this.autoChallengeTimer;
    if (typeof value !== 'boolean' || value === timer.isOn) return;
    timer.set(value && this.isLeader && this.mayEnter(true));
    this.checkIsFullTeam();
    this.tellSwitch('full');
  }

  protected override startRefused(): void {
    super.startRefused();
    this.set_isAutoChallenge_full(false);
  }

  protected resetTimers(): void {
    this.autoChallengeTimer_second.reset();
    this.autoChallengeTimer_full.reset();
    this.autoChallengeTimer.reset();
  }

  /** The countdown runs as long as the team is full. */
  checkIsFullTeam(): void {
    const timer = this.autoChallengeTimer;
    const isCounting = this.isAutoChallenge_full && !!this.#team?.isFull;
    if (isCounting === timer.running) return;
    if (isCounting) timer.restart();
    else timer.reset();
    this.tellSwitch('full');
  }

  override stopAutoChallenge(): void {
    super.stopAutoChallenge();
    this.autoChallengeTimer_full.stop();
    this.autoChallengeTimer.stop();
  }

  override updateStartChallenge(): void {
    super.updateStartChallenge();
    if (this.isLeader) this.autoChallengeTimer_full.start();
  }
}
