/*
 * Draws the player's guild activity level with its attribute lines, and below it the list of guild
 * tasks. The page keeps no copy of the data: `update` reads both halves afresh from `Player` and
 * `Party`, and `command` redraws the half that an event concerns. The upgrade tap changes nothing
 * on the page itself, so a new level appears when its event arrives. Task rows listen for finished
 * tasks on their own.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { styled } from '#ui/widgets/attributes/styled';
import { show } from '#ui/widgets/show';
import type { PartyActivityLevelData, PartyTaskData } from '../growth/records';
import { Party, Red } from '../hall/Party';
import type { GuildActivityLevelItemSkin, GuildActivityLevelStackViewSkin } from './skins';

// Styles of the attribute lines: `PRESENT` for the current level, `NEXT` for the next one.
const PRESENT = 39;
const NEXT = 36;

/**
 * Merges with the class below, so that the parts named in the skin count as typed fields and the
 * class doesn't declare them.
 */
export interface GuildActivityLevelStackView extends PartsOf<typeof GuildActivityLevelStackViewSkin> {}

/** Page with the player's activity level, the attributes that it gives, and the daily tasks. */
export class GuildActivityLevelStackView extends StackViewBase {
  static override skin = 'GuildActivityLevelStackViewSkin';
  override commands = [Events.partyActivityChanged, Events.partyActivityLevelChanged, Events.guildTasksKnown];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.previewBtn, () => UI.in.openUI('GuildActivityPreviewWindowView'));
    this.onTap(this.upBtn, () => Party.in?.updatePartyActivityLevel());
    this.bindItem(this.upBtn, Red.ACTIVITY_LEVEL);
  }

  override update(): void {
    this.#showLevel();
    this.#showTasks();
  }

  override command(...[code]: Heard<this>): void {
    // An event added to `commands` redraws the level half unless it gets its own test here.
    if (code === Events.guildTasksKnown) this.#showTasks();
    else this.#showLevel();
  }

  /**
   * Looks up the rows of the current and the following level. At level 3 these are rows 3 and 4.
   * If row 4 doesn't exist, level 3 is the top and state '2' of the skin hides everything about a
   * next level.
   */
  #showLevel(): void {
    const { partyActivityLevel: level = 0, partyActivity = 0 } = Player.in ?? {};
    const present = Party.in?.getActivityLevelData(level);
    if (present) this.#showPresent(present, partyActivity);
    const next = Party.in?.getActivityLevelData(level + 1);
    // Without a next level the list keeps its old rewards, which does no harm because state '2'
    // leaves it out.
    if (next) this.rewardList.collection = next.rewards;
    this.currentState = next ? '1' : '2';
  }

  #showPresent(present: PartyActivityLevelData, activity: number): void {
    this.nowList.collection = styled(present.getCurLevelAtts(), PRESENT);
    this.nextList.collection = styled(present.getNextLevelAtts() ?? [], NEXT);
    this.levelTxt.text = Msg.getPHE('common_level_desc_1', present.level);
    this.levelBar.minimum = 0;
    this.levelBar.maximum = present.needActiveNum;
    this.levelBar.value = activity;
  }

  #showTasks(): void {
    const tasks = Party.in?.partyTaskDatas ?? [];
    this.taskList.collection = tasks;
    this.taskScroller.visible = tasks.length > 0;
  }
}

export interface GuildActivityLevelItem extends PartsOf<typeof GuildActivityLevelItemSkin> {}

export class GuildActivityLevelItem extends ItemView<PartyTaskData> {
  static override skin = 'GuildActivityLevelItemSkin';
  override commands = [Events.guildTaskDone];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, () => {
      const { textLink, textLinkParam, textLinkClose } = this.data ?? {};
      if (textLink) LinkUtils.openTypeLink(textLink, textLinkParam, textLinkClose);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { name, times, maxNUM, activeNum } = this.data;
    this.nameTxt.text = name;
    this.timesTxt.text = `${times}/${maxNUM}`;
    this.activeTxt.text = activeNum;
    // The mark and the button exclude each other: 2/3 shows the button, 3/3 the mark.
    show(this.doneMark, times >= maxNUM);
    show(this.goBtn, times < maxNUM);
  }

  override command(...[, { taskId }]: Heard<this>): void {
    // Every row hears about every finished task, so each compares the id first. The redraw reads
    // the record that the row already holds.
    if (taskId === this.data?.id) this.update();
  }
}

classes.register('GuildActivityLevelStackView', GuildActivityLevelStackView);
classes.register('GuildActivityLevelItem', GuildActivityLevelItem);
