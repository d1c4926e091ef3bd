/*
 * Turns the table row of a rune into display texts and attribute lists. Without `itemCfg`, the
 * grade text and the number text are empty. The total for display adds up base and random
 * attributes with the same name, while the power receives both lists separately.
 */
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { mergeAtts } from './atts';
import { Item } from './Item';

export class RuneItem extends Item {
  get runeType(): number {
    return this.itemCfg?.runeType || 0;
  }

  get grade(): number {
    return this.equipLv;
  }

  get typeText(): string {
    // With the list ",天,地", type 2 gives 地. A type past the end gives an empty text.
    const type = Msg.getContent('common_rune_type_cn').split(',')[this.runeType];
    return type ? Msg.getPHE('rune_type_cn_name', type) : '';
  }

  get gradeText(): string {
    return this.itemCfg ? Msg.getPHE('common_grade_desc_2', this.grade) : '';
  }

  /** Returns a text with the number of first-grade runes that are needed to compose the rune. */
  get numDesc(): string {
    // The number doubles with each grade, so grade 4 needs 2 ** 3 = 8.
    return this.itemCfg
      ? Msg.getPHE('rune_up_level_desc', this.typeText, 2 ** (this.grade - 1), this.grade)
      : '';
  }

  get hasNext(): boolean {
    return !!Data.getItem('RuneData', this.id)?.nextItemId;
  }

  /** Unused in this project, but kept for extensions. */
  get itemIconUrl(): string {
    return this.fullIcon ?? '';
  }

  getTotalBaseAtts(): Prop[] {
    return mergeAtts<Prop>(this.getBaseAtts(), this.getRandomAtts());
  }

  protected override get powerLists(): readonly (readonly Prop[])[] {
    return [this.getBaseAtts(), this.getRandomAtts()];
  }
}

classes.register('com.RuneItem', RuneItem);
