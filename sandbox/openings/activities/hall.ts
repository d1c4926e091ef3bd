/*
 * Opens the window with a newly created item, count 3.
 */
import { Item } from '#data/items';
import type { Openings } from '../index';

export const openings: Openings = { ItemDeView: () => Item.getItemObject(0, 511, 3) };
