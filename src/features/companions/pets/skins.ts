/*
 * Describes the pet windows and pages as data: parts, their layout, and the parts that each state
 * hides. The two upgrade pages build on the shared companion parts and take their three states
 * from `activationStates`, so that one layout serves inactive, active and fully raised pets.
 */
import { Feature } from '#data/features';
import { button, check, label } from '#platform/kit/parts';
import { fill, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { dialog } from '#ui/widgets/blocks';
import {
  activationParts,
  activationStates,
  battleBtn,
  commonPage,
  fetterList,
  pageLayout,
  propWindow,
  propWindowLayout,
  skillCell,
  stand,
  starRow,
  stepRow,
} from '../skins';

/**
 * The first two tabs belong to the same feature and differ only in `type`.
 */
export const PetMainViewSkin = skin(
  tabWindowSkin(
    { label: '喂养', funcId: Feature.PETS, type: 70001 },
    { label: '升星', funcId: Feature.PETS, type: 70002 },
    { label: '灵纹', funcId: 10021, type: 70299 },
    { label: '仙翼', funcId: 10022, type: 70399 },
  ),
);

/**
 * The activate button can share a row with the feeding buttons because no state shows both:
 * `notActive_state` hides the feeding buttons, and the other two states hide `activateBtn`. The
 * checkbox and the activation power share their row in the same way.
 */
export const PetUpLevelStackViewSkin = skin({
  parts: {
    ...commonPage,
    petEffectContainer: stand(550, 300),
    starList: starRow(),
    ...skillCell,
    battleBtn,
    fetterList,
    ...activationParts,
    autoCheckBox: check('材料不足时用元宝购买'),
    upLevelBtn: button('jade', '喂 养'),
    autoUpLevelBtn: button('gold', '一键喂养'),
  },
  layout: pageLayout(
    ['petEffectContainer', 'starList', 'skillIconItem', 'skillLvTxt', 'fetterList', 'battleBtn'],
    'expBar',
    stepRow,
    row({ gap: 12 }, 'autoCheckBox', 'activatePowerTitle', 'activatePowerTxt'),
    row({ gap: 20 }, fill('upLevelBtn', 2), fill('autoUpLevelBtn', 3), fill('activateBtn')),
  ),
  states: activationStates(['autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn']),
});

/** Icons of the skill at its current and at its next level. */
const skills = {
  curSkillIconItem: part('SkillIconItem', { scaleX: 0.84, scaleY: 0.84 }),
  towards: label('gain', '▶'),
  nextSkillIconItem: part('SkillIconItem', { scaleX: 0.84, scaleY: 0.84 }),
};

/**
 * `costView` must come after `...commonPage`, since the later key replaces the shared one with its
 * `MaterialCostSkin`. In the states, the parts in the array disappear both for inactive pets and
 * at full stars. `skillTitle` and `curSkillIconItem` disappear only for inactive pets, so a pet
 * with full stars still shows its current skill.
 */
export const PetUpStarStackViewSkin = skin({
  parts: {
    ...commonPage,
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    petEffectContainer: stand(694, 300),
    starList: starRow(),
    ...skillCell,
    battleBtn,
    ...skills,
    skillTitle: label('quiet', '绝技'),
    ...activationParts,
    upStarBtn: button('gold', '一键升星'),
  },
  layout: pageLayout(
    ['petEffectContainer', 'starList', 'skillIconItem', 'skillLvTxt', 'battleBtn'],
    'expBar',
    stepRow,
    row(
      { frame: 'field', gap: 12, height: 112, pad: [0, 14] },
      'skillTitle',
      'curSkillIconItem',
      'towards',
      'nextSkillIconItem',
      'activatePowerTitle',
      'activatePowerTxt',
      space(),
      fill('upStarBtn'),
      fill('activateBtn'),
    ),
  ),
  states: activationStates(['upStarBtn', 'towards', 'nextSkillIconItem'], 'skillTitle', 'curSkillIconItem'),
});

/**
 * Adds the figure and the star row to the shared attribute window. The figure is named first
 * because the layers go from back to front.
 */
export const PetMainPropInfoWindowSkin = skin({
  ...dialog,
  parts: { ...propWindow, petEffectContainer: stand(550, 312), starList: starRow() },
  layout: propWindowLayout('petEffectContainer', 'starList'),
});
