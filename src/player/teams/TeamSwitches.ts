import type { Container } from 'pixi.js';
import { Msg } from '#framework/messages/Msg';
import type { CheckBox } from '#platform/kit/CheckBox';
import { AutoStart } from '#ui/common/AutoStart';
import { show } from '#ui/widgets/show';
import type { TeamStarts } from './TeamStarts';

type Shared =
  | 'isLeader'
  | 'isAutoJoin'
  | 'set_isAutoJoin'
  | 'isAutoChallenge_second'
  | 'set_isAutoChallenge_second'
  | 'autoChallengeTimer_second'
  | 'stopAutoChallenge'
  | 'updateStartChallenge';

/** What a mode must have, and what it may have. `TeamStarts` has all of it. */
export type TeamMode = Pick<TeamStarts, Shared> & {
  /** Any sign that the player has one. */
  readonly team: unknown;
} & Partial<Pick<TeamStarts, 'isAutoChallenge_full' | 'set_isAutoChallenge_full' | 'autoChallengeTimer'>>;

interface Page extends Container {
  readonly joinCheckBox: CheckBox;
  readonly timeCheckBox: CheckBox;
  /** To start as soon as the team is full. */
  readonly switchCheckBox?: CheckBox;
  addL(target: CheckBox, type: 'change', handler: () => void): void;
}

/**
 * The switches of a page with teams, and their countdowns: into a team by itself, and into the fight.
 *
 *   readonly #switches = new TeamSwitches(this, () => TeamDungeonCon.in, () => …join any team…);
 *   addUI()     { this.#switches.listen(); }
 *   update()    { this.#switches.show(); }
 *   removeUI()  { this.#switches.end(); }
 */
export class TeamSwitches {
  /** Until a player without a team joins one. */
  readonly #joinTimer: AutoStart;

  /** `join` answers `false` when nothing was sent. */
  constructor(
    private readonly page: Page,
    private readonly mode: () => TeamMode | undefined,
    join: () => unknown,
  ) {
    this.#joinTimer = new AutoStart(10, () => {
      if (join() === false) mode()?.set_isAutoJoin(false);
    });
    this.#joinTimer.addListener('tick', this.#showJoinTime, this);
  }

  listen(): void {
    const { page, mode } = this;
    const { joinCheckBox, timeCheckBox, switchCheckBox } = page;
    page.addL(joinCheckBox, 'change', () => {
      mode()?.set_isAutoJoin(joinCheckBox.selected);
      // Where he can't join any it stays unticked.
      this.showAutoJoin();
    });
    page.addL(timeCheckBox, 'change', () => mode()?.set_isAutoChallenge_second(timeCheckBox.selected));
    if (switchCheckBox)
      page.addL(switchCheckBox, 'change', () => mode()?.set_isAutoChallenge_full?.(switchCheckBox.selected));
    mode()?.autoChallengeTimer_second.addListener('tick', this.showLaterStart, this);
    mode()?.autoChallengeTimer?.addListener('tick', this.showFullStart, this);
    this.#standOn(page);
    mode()?.updateStartChallenge();
  }

  /** Nothing begins behind a window. */
  #standOn(page: Page | undefined): void {
    const { autoChallengeTimer_second: later, autoChallengeTimer: full } = this.mode() ?? {};
    for (const timer of [this.#joinTimer, later, full]) if (timer) timer.page = page;
  }

  show(): void {
    this.showFullStart();
    this.showLaterStart();
    this.showAutoJoin();
  }

  showFullStart(): void {
    const {
      isLeader = false,
      isAutoChallenge_full: isOn = false,
      autoChallengeTimer: timer,
    } = this.mode() ?? {};
    const { switchCheckBox: box } = this.page;
    if (!box) return;
    show(box, isLeader);
    box.selected = isOn;
    box.label =
      isOn && timer?.running
        ? Msg.getPHE('common_auto_challenge_timer', timer.left)
        : Msg.getPHE('team_dungeon_full_to_start_dungeon');
  }

  showLaterStart(): void {
    const mode = this.mode();
    if (!mode) return;
    const { timeCheckBox: box } = this.page;
    show(box, mode.isLeader);
    box.selected = mode.isAutoChallenge_second;
    box.label = Msg.getPHE('common_auto_challenge_timer', mode.autoChallengeTimer_second.left);
  }

  showAutoJoin(): void {
    const mode = this.mode();
    const isOn = !!mode && !mode.team && mode.isAutoJoin;
    const { joinCheckBox: box } = this.page;
    show(box, !mode?.team);
    box.selected = isOn;
    // What is under way goes on.
    if (isOn !== this.#joinTimer.isOn || !this.#joinTimer.running) this.#joinTimer.set(isOn);
  }
  #showJoinTime(): void {
    this.page.joinCheckBox.label = Msg.getPHE('team_dungeon_auto_join_team', this.#joinTimer.left);
  }

  /** Where nobody may join: it begins anew with `showAutoJoin`. */
  hideAutoJoin(): void {
    show(this.page.joinCheckBox, false);
    this.#joinTimer.set(false);
  }

  /** Another dungeon was chosen. */
  restart(): void {
    this.mode()?.updateStartChallenge();
    this.#joinTimer.set(false);
    this.show();
  }

  end(): void {
    const mode = this.mode();
    this.#standOn(undefined);
    mode?.stopAutoChallenge();
    mode?.autoChallengeTimer_second.removeListener('tick', this.showLaterStart, this);
    mode?.autoChallengeTimer?.removeListener('tick', this.showFullStart, this);
    this.#joinTimer.set(false);
  }
}
