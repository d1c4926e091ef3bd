import { Msg } from '#framework/messages/Msg';
import type { Handler } from '#platform/core/Listeners';
import { Timer } from '#platform/core/Timer';
import type { CheckBox } from '#platform/kit/CheckBox';
import { show } from '#ui/widgets/show';
import type { TeamStarts } from './TeamStarts';

type Later = 'isAutoChallenge_second' | 'set_isAutoChallenge_second' | 'autoChallengeTimer_second';

/** What a mode must have, and what it may have. `TeamStarts` has all of it. */
export type TeamMode = Pick<TeamStarts, 'isLeader' | 'isAutoJoin' | 'set_isAutoJoin' | Later> & {
  /** Any sign that the player has one. */
  readonly team: unknown;
} & Partial<
    Pick<
      TeamStarts,
      | 'isAutoChallenge_full'
      | 'set_isAutoChallenge_full'
      | 'autoChallengeTimer'
      | 'autoChallengeTimer_full'
      | 'updateStartChallenge'
    >
  >;

interface Page {
  readonly joinCheckBox: CheckBox;
  readonly timeCheckBox: CheckBox;
  /** To start as soon as the team is full. */
  readonly switchCheckBox?: CheckBox;
  addL(target: CheckBox, type: 'change', handler: () => void): void;
}

const left = ({ repeatCount, currentCount }: Timer) => repeatCount - currentCount;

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
  readonly #joinTimer = new Timer(1000, 10);

  constructor(
    private readonly page: Page,
    private readonly mode: () => TeamMode | undefined,
    private readonly join: () => unknown,
  ) {}

  listen(): void {
    const { page, mode } = this;
    const { joinCheckBox, timeCheckBox, switchCheckBox } = page;
    page.addL(joinCheckBox, 'change', () => mode()?.set_isAutoJoin(joinCheckBox.selected));
    page.addL(timeCheckBox, 'change', () => mode()?.set_isAutoChallenge_second(timeCheckBox.selected));
    if (switchCheckBox)
      page.addL(switchCheckBox, 'change', () => mode()?.set_isAutoChallenge_full?.(switchCheckBox.selected));
  }

  show(): void {
    this.showFullStart();
    this.showLaterStart();
    this.showAutoJoin();
  }

  #follow(timer: Timer | undefined, handler: Handler, isFollowed: boolean): void {
    timer?.[isFollowed ? 'addListener' : 'removeListener']('tick', handler, this);
  }

  showFullStart(): void {
    const mode = this.mode();
    const { switchCheckBox: box } = this.page;
    if (!mode || !box) return;
    const isOn = !!mode.isAutoChallenge_full;
    show(box, mode.isLeader);
    box.selected = isOn;
    this.#follow(mode.autoChallengeTimer, this.#showFullTime, isOn);
    // It ends the countdown when a member goes.
    this.#follow(mode.autoChallengeTimer_full, this.#showFullTime, isOn);
    this.#showFullTime();
  }
  #showFullTime(): void {
    const { isAutoChallenge_full, autoChallengeTimer: timer } = this.mode() ?? {};
    const isCounting = isAutoChallenge_full && timer?.running;
    this.page.switchCheckBox!.label = isCounting
      ? Msg.getPHE('common_auto_challenge_timer', left(timer))
      : Msg.getPHE('team_dungeon_full_to_start_dungeon');
  }

  showLaterStart(): void {
    const mode = this.mode();
    if (!mode) return;
    const { timeCheckBox: box } = this.page;
    const isOn = mode.isAutoChallenge_second;
    show(box, mode.isLeader);
    box.selected = isOn;
    this.#follow(mode.autoChallengeTimer_second, this.#showLaterTime, isOn);
    mode.updateStartChallenge?.();
    this.#showLaterTime();
  }
  #showLaterTime(): void {
    const timer = this.mode()?.autoChallengeTimer_second;
    if (timer) this.page.timeCheckBox.label = Msg.getPHE('common_auto_challenge_timer', left(timer));
  }

  showAutoJoin(): void {
    const mode = this.mode();
    const isOn = !!mode && !mode.team && mode.isAutoJoin;
    const timer = this.#joinTimer;
    const { joinCheckBox: box } = this.page;
    show(box, !mode?.team);
    box.selected = isOn;
    this.#follow(timer, this.#showJoinTime, isOn);
    timer[isOn ? 'addListener' : 'removeListener']('complete', this.join);
    if (!isOn) timer.reset();
    else if (!timer.running) {
      timer.reset();
      timer.start();
    }
    this.#showJoinTime();
  }
  #showJoinTime(): void {
    this.page.joinCheckBox.label = Msg.getPHE('team_dungeon_auto_join_team', left(this.#joinTimer));
  }

  /** Where nobody may join: it begins anew with `showAutoJoin`. */
  hideAutoJoin(): void {
    show(this.page.joinCheckBox, false);
    this.#joinTimer.reset();
  }

  resetAutoJoin(): void {
    this.#joinTimer.reset();
  }

  end(): void {
    const { autoChallengeTimer, autoChallengeTimer_full, autoChallengeTimer_second } = this.mode() ?? {};
    this.#joinTimer.reset();
    this.#follow(this.#joinTimer, this.#showJoinTime, false);
    this.#joinTimer.removeListener('complete', this.join);
    this.#follow(autoChallengeTimer, this.#showFullTime, false);
    this.#follow(autoChallengeTimer_full, this.#showFullTime, false);
    this.#follow(autoChallengeTimer_second, this.#showLaterTime, false);
  }
}
