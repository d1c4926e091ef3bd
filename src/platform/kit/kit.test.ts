/*
 * Builds a component from a registered skin and checks that its parts exist with their texts and
 * that it takes the skin's width. The test then fills the list with 200 rows, runs a frame, and
 * switches to a state that takes the button off the stage.
 */
import { expect, test } from 'vitest';
import { runFrame } from '../core/frame';
import { Stage } from '../engine/Stage';
import { Component } from './index';
import { button, label, list } from './parts';
import { column, type PartsOf, registerSkins, skin } from './skin';

/**
 * With a pad of 20, the column leaves 400 - 2 * 20 = 360 for the width of its boxes.
 */
const PetSkin = skin({
  width: 400,
  height: 500,
  frame: 'paper',
  parts: { nameTxt: label('heading', '灵狐'), petList: list(), upBtn: button('jade', '升级') },
  layout: column({ pad: 20, gap: 10 }, 'nameTxt', { box: 'fill', items: ['petList'], grow: 1 }, 'upBtn'),
  states: { full: { without: ['upBtn'] } },
});
/**
 * Merges with the class below, so that the parts are typed without being declared as fields.
 */
interface Pet extends PartsOf<typeof PetSkin> {}
class Pet extends Component {}

test('a skinned component lays out', () => {
  registerSkins({ PetSkin });
  const stage = new Stage();
  const pet = new Pet();
  pet.skinName = 'PetSkin';
  stage.addChild(pet);
  expect(pet.nameTxt.text).toBe('灵狐');
  expect(pet.width).toBe(400);
  console.log(pet.nameTxt.x, pet.nameTxt.y, pet.nameTxt.width, pet.nameTxt.height);
  console.log(pet.petList.x, pet.petList.y, pet.petList.width, pet.petList.height);
  console.log(pet.upBtn.x, pet.upBtn.y, pet.upBtn.width, pet.upBtn.height);
  pet.petList.collection = Array.from({ length: 200 }, (_, i) => `row ${i}`) as any;
  runFrame();
  console.log(pet.petList.children.length, pet.petList.contentHeight);
  pet.currentState = 'full';
  expect(pet.upBtn.stage).toBeUndefined();
  console.log(pet.petList.height);
});
