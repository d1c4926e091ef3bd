import type { BuffDataNew } from '#data/tables';

interface Blessing {
  id: number;
  name: string;
  /** Name of the icon. By default, the name of the buff. */
  sign?: string;
  color: number;
  attribute: string;
  /** Increase of the attribute at each level. 0.1 stands for 10%. */
  values: readonly number[];
}

/**
 * Returns the row of a buff that lasts for a whole fight. The server gives it to the heroes at the start of the fight.
 */
export const lasting = ({ id, name, sign = name, color, attribute, values }: Blessing): BuffDataNew => ({
  id,
  name,
  icon: `resource/assets/res/icon/buff/buff_${sign}.png`,
  color,
  desc: '{$addedAttribute1}提高{$addedValue1}%',
  buffType: 2,
  addType: 1,
  duration: [-1],
  added: [{ attribute, value: [...values] }],
});
