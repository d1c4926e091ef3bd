import { Claim, inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes, use } from '#platform/core/classes';
import { serverSeconds } from '#platform/core/DateUtils';
import type { TextRun } from '#platform/core/richText';
import { StringUtils } from '#platform/core/StringUtils';
import { Player } from '#player/Player';
import { formatCycleTimeStr } from '#ui/common/texts';
import { LinkUtils } from '#ui/links/LinkUtils';

/** A step of a goal: a value that the player must reach, and the reward for it. */
export class PromotionSubData {
  readonly index: number;
  readonly titleText: string;
  status: number = Claim.OPEN;
  readonly #dropId: number;

  constructor(
    readonly parent: PromotionData,
    { index, desc = '', dropId = 0 }: Loaded<'PromotionData'>['items'][number],
  ) {
    this.index = index;
    this.titleText = desc;
    this.#dropId = dropId;
  }

  get openId(): number {
    return this.parent.openId;
  }
  get activityId(): number {
    return this.parent.activityId;
  }
  /** Unused in this project, but kept for extensions. */
  get type(): number {
    return this.parent.type;
  }
  get dropItems(): ItemLike[] {
    return DropGroupUtils.getAllDropItems(this.#dropId);
  }
  get canClaim(): boolean {
    return this.status === Claim.READY;
  }
}

/**
 * Functions that format the player's progress. The key is the `type` of the goal: 4 stages, 5 tower, 19 fairyland.
 * Other types show the number itself.
 */
const VALUES: Readonly<Record<number, (value: number) => string | number>> = {
  4: value => Player.in?.stageHelp?.getCurrentStage(value) ?? 0,
  5() {
    const { layer, floor } = Data.getItem('TowerData', Player.in?.maxTowerId ?? 0) ?? {};
    return Msg.getPHE('common_tower_desc', layer ?? 0, floor ?? 0);
  },
  19(value) {
    const stage = use('FairylandCon')?.getFairylandDungeonInfoByDungeonId(value);
    return stage ? Msg.getPHE('fairyland_section_customs', stage.section, stage.customs) : 0;
  },
};

const claimableFirst = inOrder<PromotionSubData>(
  ({ canClaim }) => (canClaim ? 0 : 1),
  ({ status }) => status,
  ({ index }) => index,
);

/** A goal with several steps. Each step requires a higher value than the previous one. */
export class PromotionData {
  readonly activityId: number;
  readonly type: number;
  readonly name: string;
  readonly buttonText: string;
  readonly currentDescription: string;
  readonly link: string;
  readonly bgUrl: string;
  value = 0;
  readonly #steps: ReadonlyMap<number, PromotionSubData>;

  constructor(
    readonly openId: number,
    row: Loaded<'PromotionData'>,
  ) {
    const { linkType, linkProcess } = row;
    this.activityId = row.id;
    this.type = row.type ?? 0;
    this.name = row.name ?? '';
    this.buttonText = row.linknote ?? '';
    this.currentDescription = row.curDesc ?? '';
    this.link = linkType ? LinkUtils.makeLink(linkType, linkProcess) : '';
    this.bgUrl = ConstD.getServerOpenTabBarIconUrl(row.resname);
    const steps = (row.items ?? []).filter(({ index }) => index);
    this.#steps = new Map(steps.map(step => [step.index, new PromotionSubData(this, step)]));
  }

  get currentValue(): TextRun[] {
    const text = VALUES[this.type]?.(this.value) ?? this.value;
    return StringUtils.textToRichText(PHE.format(text));
  }

  getItemById(index: number): PromotionSubData | undefined {
    return this.#steps.get(index);
  }

  /** The sorted steps: first those with a reward to claim, last those whose reward was claimed. */
  get itemsList(): PromotionSubData[] {
    return [...this.#steps.values()].sort(claimableFirst);
  }

  /** Unused in this project, but kept for extensions. */
  get canClaim(): boolean {
    return this.itemsList.some(({ canClaim }) => canClaim);
  }
}

/** A group of goals that is open for some days. */
export class ServerOpenData {
  readonly openId: number;
  readonly tabPic: string;
  readonly itemsList: readonly PromotionData[];
  /** Server time in seconds when the group of goals ends. Undefined until the server has sent it. */
  endTime: number | undefined;

  constructor({ id, tabPic, items }: Loaded<'ServerOpenData'>) {
    this.openId = id;
    this.tabPic = `openServer_text_${tabPic}`;
    this.itemsList = (items ?? []).flatMap(({ activityId }) => {
      const row = activityId ? Data.getItem('PromotionData', activityId) : undefined;
      return row ? new PromotionData(id, row) : [];
    });
  }

  getItemById(activityId: number): PromotionData | undefined {
    return this.itemsList.find(promotion => promotion.activityId === activityId);
  }

  get remainingTime(): string {
    const now = serverSeconds();
    return formatCycleTimeStr(Math.max(0, (this.endTime ?? 0) - now));
  }
}

classes.register('com.ServerOpenData', ServerOpenData);
classes.register('com.PromotionData', PromotionData);
classes.register('com.PromotionSubData', PromotionSubData);
