import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { classes, use } from '#platform/core/classes';
import { Group } from '#platform/kit/Group';
import { Image } from '#platform/kit/Image';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { CityWantedSkin } from './skins';

type Point = readonly [x: number, y: number];

/**
 * Picture of the title, name of the animated model and position of the model in pixels, for each type of
 * person. Type 1 is missing, because it is a building.
 */
const PEOPLE: Readonly<
  Record<number, { readonly title: string; readonly model: string; readonly at: Point }>
> = {
  2: { title: 'wz_xuanshang', model: 'zc_npc_xs', at: [97, 90] },
  3: { title: 'wz_kuafu', model: 'zc_npc_kf', at: [95, 125] },
  4: { title: 'wz_gonghui', model: 'zc_npc_gh', at: [127, 230] },
  5: { title: 'wz_huodong', model: 'zc_npc_hd', at: [97, 215] },
  6: { title: 'wz_richang', model: 'zc_npc_rc', at: [120, 190] },
  7: { title: 'wz_juexing', model: 'zc_npc_jx', at: [95, 125] },
};

const pictureOf = (name: string) => `ui_homeCity_json.${name}`;
/** Position of the building in pixels. */
const BUILDING: Point = [20, 18];
/** Type of the person who offers wanted orders. */
const WANTED = 2;

export interface HomeCity1Item extends PartsOf<typeof CityWantedSkin> {}

/** Person or building in the home city. A tap opens a window. */
export class HomeCity1Item extends ItemView {
  #type = 0;
  #model: Group | undefined;
  readonly #person = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'touchBegin', () => this.#highlight(true));
    for (const type of ['touchEnd', 'touchOutside', 'touchCancel'] as const)
      this.addL(this, type, () => this.#highlight(false));
  }

  setType(type: number): void {
    this.#type = type;
    this.bindSound(this);
    const person = PEOPLE[type];
    this.title.visible = this.titleBg.visible = !!person;
    const model = this.#modelAt(person?.at ?? BUILDING);
    if (person) {
      this.title.source = pictureOf(person.title);
      this.#person.show(model, ConstD.getResEffectUrl(`homeCity/${person.model}`), 'idle');
    } else if (!model.childCount) {
      const building = new Image();
      building.source = pictureOf('dashijie');
      model.addChild(building);
    }
    this.update();
  }

  /** Returns the group that contains the person or the building. The first call creates the group. */
  #modelAt([x, y]: Point): Group {
    this.#model ??= this.addChildAt(new Group(), 0);
    this.#model.x = x;
    this.#model.y = y;
    this.#model.inLayout = false;
    this.#model.touchEnabled = false;
    this.#model.touchChildren = false;
    return this.#model;
  }

  override update(): void {
    this.#highlight(false);
    this.#showDoubleMark();
  }

  /**
   * While wanted orders give double rewards, shows the word "double" beside the person who offers these
   * orders.
   */
  #showDoubleMark(): void {
    if (!this.markFlag) return;
    this.markFlag.visible = this.#type === WANTED && !!use('Wanted')?.get_isInDoubleDropCyCle();
    if (this.#type === WANTED) this.addCycle(1000, this.#showDoubleMark);
  }

  #highlight(isPressed: boolean): void {
    if (this.#model) this.#model.filters = isPressed ? FiltersUtils.Gold_FILTER : null;
  }

  protected override removeUI(): void {
    this.#person.dispose();
  }
}

classes.register('HomeCity1Item', HomeCity1Item);
