/*
 * Defines the surprise packs, the feature that opens their window and its red points.
 * `funcs.packs` ties the feature to the red point of the tab. In a pack, `itemIds` and `itemNums`
 * belong together by position, so both lists need the same length.
 */
import { functions, redPoints, table } from '../table';

export const funcs = { packs: 70_055 };

/**
 * In seconds, so a `duration` of `48 * HOUR` is 172,800.
 */
const HOUR = 3600;

/** Surprise packs. Each one is offered once a week to players whose level is in its range. */
export const packs = table('SurpriseTimeData', [
  {
    id: 101,
    name: '奇遇礼包',
    minLv: 10,
    maxLv: 100,
    duration: 24 * HOUR,
    ingot: 60,
    desc: '原价180元宝',
    itemIds: [101, 201, 402],
    itemNums: [40, 10, 1],
  },
  {
    id: 102,
    name: '知音礼包',
    minLv: 10,
    maxLv: 100,
    duration: 48 * HOUR,
    chargeNumber: 300,
    itemIds: [102, 104, 403],
    itemNums: [20, 20, 1],
  },
  {
    id: 103,
    name: '破境礼包',
    minLv: 30,
    maxLv: 100,
    duration: 24 * HOUR,
    ingot: 288,
    desc: '突破良机，稍纵即逝',
    itemIds: [103, 105, 108, 402],
    itemNums: [10, 20, 20, 3],
  },
]);

export const opening = functions([
  {
    id: funcs.packs,
    name: '江湖奇遇',
    picture: 'compass',
    level: 25,
    at: 'cityTop',
    order: 7,
    isShowType: [],
  },
]);

const RED = { icon: 10_027, tab: 12_700 };
/**
 * A parent is named by its code: 12701 is under 12700, which is under 10027.
 */
export const points = redPoints([
  { code: RED.icon, under: 2 },
  {
    code: RED.tab,
    under: RED.icon,
    funcIdList: [funcs.packs],
    numType: 3,
    numTypeParam: 'SurpriseTimeData',
    offset: '-14,12',
  },
  { code: 12_701, under: RED.tab },
]);
