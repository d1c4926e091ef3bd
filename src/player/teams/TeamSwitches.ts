import { Msg } from '#framework/messages/Msg';
import type { Timer } from '#platform/core/Timer';
import type { DisplayObject } from '#platform/engine/displayed';
import type { CheckBox } from '#platform/kit/CheckBox';
import { PageTimer } from '#ui/common/AutoStart';
import { show } from '#ui/widgets/show';
import type { TeamStarts } from './TeamStarts';

type Shared =
  | 'isLeader'
  | 'isAutoJoin'
  | 'set_isAutoJoin'
  | 'isAutoChallenge_second'
  | 'set_isAutoChallenge_second'
  | 'autoChallengeTimer_second';
type Optional =
  | 'isAutoChallenge_full'
  | 'set_isAutoChallenge_full'
  | 'autoChallengeTimer'
  | 'stopAutoChallenge'
  | 'updateStartChallenge';

/**
 * Properties and methods of a game mode's component that `TeamSwitches` uses. `TeamStarts` has all of them.
 */
export type TeamMode = Pick<TeamStarts, Shared> & {
  /** Undefined while the player has no team. */
  readonly team: unknown;
} & Partial<Pick<TeamStarts, Optional>>;

interface Page extends DisplayObject {
  readonly joinCheckBox: CheckBox;
  readonly timeCheckBox: CheckBox;
  /** Check box of the option to start the fight 5 seconds after the team is full. */
  readonly switchCheckBox?: CheckBox;
  addL(target: CheckBox, type: 'change', handler: () => void): void;
}

const leftOf = ({ repeatCount, currentCount }: Timer): number => repeatCount - currentCount;

/**
 * Check boxes of a page with teams: join a team automatically, and start the fight automatically.
 *
 *   readonly #switches = new TeamSwitches(this, () => TeamDungeonCon.in, () => …join any team…);
 *   addUI()     { this.#switches.listen(); }
 *   update()    { this.#switches.show(); }
 *   removeUI()  { this.#switches.end(); }
 */
export class TeamSwitches {
  readonly #joinTimer = new PageTimer(1000, 10);

  constructor(
    private readonly page: Page,
    private readonly mode: () => TeamMode | undefined,
    join: () => unknown,
  ) {
    this.#joinTimer.page = page;
    this.#joinTimer.addListener('tick', this.#showJoinTime, this);
    this.#joinTimer.addListener('complete', () => void join());
  }

  listen(): void {
    const { page, mode } = this;
    const { joinCheckBox, timeCheckBox, switchCheckBox } = page;
    page.addL(joinCheckBox, 'change', () => {
      mode()?.set_isAutoJoin(joinCheckBox.selected);
      // Unticks the check box again if the player can't enter the fight now.
      this.showAutoJoin();
    });
    page.addL(timeCheckBox, 'change', () => mode()?.set_isAutoChallenge_second(timeCheckBox.selected));
    if (switchCheckBox)
      page.addL(switchCheckBox, 'change', () => mode()?.set_isAutoChallenge_full?.(switchCheckBox.selected));
    mode()?.autoChallengeTimer_second.addListener('tick', this.#showLaterTime, this);
    mode()?.autoChallengeTimer?.addListener('tick', this.showFullStart, this);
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
        ? Msg.getPHE('common_auto_challenge_timer', leftOf(timer))
        : Msg.getPHE('team_dungeon_full_to_start_dungeon');
  }

  showLaterStart(): void {
    const mode = this.mode();
    if (!mode) return;
    const { timeCheckBox: box } = this.page;
    show(box, mode.isLeader);
    box.selected = mode.isAutoChallenge_second;
    mode.updateStartChallenge?.();
    this.#showLaterTime();
  }
  #showLaterTime(): void {
    const timer = this.mode()?.autoChallengeTimer_second;
    if (timer) this.page.timeCheckBox.label = Msg.getPHE('common_auto_challenge_timer', leftOf(timer));
  }

  showAutoJoin(): void {
    const mode = this.mode();
    const isOn = !!mode && !mode.team && mode.isAutoJoin;
    const { joinCheckBox: box } = this.page;
    show(box, !mode?.team);
    box.selected = isOn;
    if (!isOn) this.#joinTimer.reset();
    else if (!this.#joinTimer.running) {
      this.#joinTimer.reset();
      this.#joinTimer.start();
    }
    this.#showJoinTime();
  }
  #showJoinTime(): void {
    this.page.joinCheckBox.label = Msg.getPHE('team_dungeon_auto_join_team', leftOf(this.#joinTimer));
  }

  /** Hides the option to join a team automatically. Called for a dungeon that is still locked. */
  hideAutoJoin(): void {
    show(this.page.joinCheckBox, false);
    this.#joinTimer.reset();
  }

  /** Restarts the countdown for joining a team. Called when the player has selected another dungeon. */
  restart(): void {
    this.#joinTimer.reset();
    this.show();
  }

  end(): void {
    const mode = this.mode();
    mode?.stopAutoChallenge?.();
    mode?.autoChallengeTimer_second.removeListener('tick', this.#showLaterTime, this);
    mode?.autoChallengeTimer?.removeListener('tick', this.showFullStart, this);
    this.#joinTimer.reset();
  }
}
