import { recordRows, text } from '#ui/recordRows';

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  HonorHeroBtnView: { skin: 'HonorHeroBtnViewSkin', parts: { nameTxt: text('title') } },
});
