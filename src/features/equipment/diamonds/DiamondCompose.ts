import { Item } from '#data/items';
import type { Loaded } from '#data/rows';
import type { Item as BagItem } from '#player/items/Item';

type Recipe = NonNullable<Loaded<'EquipSynthData'>['items']>[number];

/** Recipe that makes a piece of equipment from several copies of another piece. */
export class DiamondPartInfo {
  readonly item: BagItem | undefined;

  constructor(
    private readonly cfg: Loaded<'EquipSynthData'>,
    private readonly recipe: Recipe,
  ) {
    this.item = Item.getItemObject(0, recipe.itemId);
  }

  get mainId(): number {
    return this.cfg.id;
  }
  get material(): number {
    return this.recipe.material;
  }
  get num(): number {
    return this.recipe.num;
  }
  get dLevel(): number {
    return this.recipe.level;
  }
  get materialItemArr(): BagItem[] {
    return Array.from({ length: this.num }, () => Item.getItemObject(0, this.material)!);
  }

  // The getters below are unused in this project, but kept for extensions.

  get itemId(): number {
    return this.recipe.itemId;
  }
  get quality(): number {
    return this.cfg.color;
  }
  get equipLv(): number {
    return this.cfg.grade;
  }
  get dQuality(): number {
    return this.cfg.color1;
  }
}

/** Recipes for equipment whose diamonds have the same colour and level, by equipment part. */
export class DiamondComposeLevel {
  readonly partMap = new Map<number, DiamondPartInfo>();

  constructor(
    readonly dQuality: number,
    readonly dLevel: number,
  ) {}

  get partArr(): DiamondPartInfo[] {
    return [...this.partMap.values()];
  }
}

/** Recipes for equipment whose diamonds have the same colour, by diamond level. */
export class DiamondComposeQuality {
  readonly levelMap = new Map<number, DiamondComposeLevel>();

  constructor(
    readonly dQuality: number,
    readonly tabName: string,
    readonly lvForFilter: number,
  ) {}

  get levelArr(): DiamondComposeLevel[] {
    return [...this.levelMap.values()].sort((a, b) => a.dLevel - b.dLevel);
  }

  add(cfg: Loaded<'EquipSynthData'>): void {
    for (const recipe of cfg.items ?? []) {
      const { level } = recipe;
      if (!this.levelMap.has(level)) this.levelMap.set(level, new DiamondComposeLevel(cfg.color1, level));
      this.levelMap.get(level)!.partMap.set(cfg.part, new DiamondPartInfo(cfg, recipe));
    }
  }
}
