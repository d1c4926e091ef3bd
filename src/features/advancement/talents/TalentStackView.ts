/*
 * Shows one tab of talents at a time in three lists: descriptions, stars in the picture and
 * buttons below it. `#showType` stores the type of the selected tab in `#shown`, and the drawing
 * methods read that field. A full load of talents assigns the lists again, while one raised talent
 * refreshes the power number and its own entries.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import type { TalentStackViewSkin } from './skins';
import { TalentCon } from './TalentCon';
import type { TalentTypeInfo } from './TalentTypeInfo';

const places = (...points: [x: number, y: number][]) =>
  new AbsoluteLayout(points.map(([x, y]) => ({ x, y })));

export interface TalentStackView extends PartsOf<typeof TalentStackViewSkin> {}

/**
 * Page with the talents of one type. Each talent has a star in the picture, and a button in `talentList2`.
 */
export class TalentStackView extends StackViewBase {
  static override skin = 'TalentStackViewSkin';
  #shown: TalentTypeInfo | undefined;
  override commands = [Events.talentsKnown, Events.talentRaised];

  protected override initUI(): void {
    // Four rows on the left and four on the right. Both layouts have eight points and both lists
    // show the same array, so a point here belongs to the star with the same index in
    // `talentList1`.
    this.descList.layout = places(
      [12, 0],
      [0, 92],
      [3, 185],
      [20, 277],
      [479, 0],
      [491, 92],
      [490, 185],
      [471, 277],
    );
    this.talentList1.layout = places(
      [0, 0],
      [0, 122],
      [0, 262],
      [60, 346],
      [100, 15],
      [123, 106],
      [89, 187],
      [123, 296],
    );
  }

  protected override addUI(): void {
    super.addUI();
    const { tabBar, helpBtn, lookBtn } = this;
    this.bindSound(tabBar, UISound.BTN_MENU);
    tabBar.collection?.refresh();
    this.addL(tabBar, 'itemTap', this.#showType);
    this.onTap(helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(lookBtn, () => {
      if (this.#shown) UI.in.openUI('CommonPropView', { propArr: this.#shown.curAttStrs });
    });
  }

  override update(): void {
    this.tabBar.selectedIndex = 0;
    // Called directly, because the listener in `addUI` covers taps and not an index that is set in
    // code.
    this.#showType();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.talentsKnown) {
      this.#redraw();
      return;
    }
    const talent = TalentCon.in?.getInfoById(data.id);
    // A talent of another type is in none of the lists, so neither the power number nor an entry
    // changes.
    if (!talent || talent.type !== this.#shown?.type) return;
    this.#showPower();
    for (const list of this.#lists) list.collection?.refreshItem(talent);
  }

  get #lists() {
    return [this.descList, this.talentList1, this.talentList2];
  }

  #showType(): void {
    const tab: { talentType: number } | undefined = this.tabBar.selectedItem;
    // Without a selected tab or a `TalentCon`, `#shown` is undefined. Then the lists get no
    // collection and the power is 0.
    this.#shown = tab && TalentCon.in?.getTypeInfoByType(tab.talentType);
    this.#redraw();
  }

  #redraw(): void {
    this.#showPower();
    // The lists share one array of the same objects, which lets `command` refresh a talent in all
    // three by passing that object.
    for (const list of this.#lists) list.collection = this.#shown?.infoArr;
  }

  #showPower(): void {
    this.powerNumView.text = Math.floor(this.#shown?.ability ?? 0);
  }
}

classes.register('TalentStackView', TalentStackView);
