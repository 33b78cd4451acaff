import { box, initialBox } from './box';
import { families, initialFamilies } from './families';
import { initialWidgets, widgets } from './widgets';

test("a widget's content and its failure are kept by its id", () => {
  const refusal = { code: 1, message: 'no-access' };
  const state = [
    { type: 'FETCH_DATA_WIDGET_4_SUCCESS', payload: { title: 'A' }, meta: { widgetId: 4 } },
    { type: 'FETCH_DATA_WIDGET_5_ERROR', payload: refusal, meta: { widgetId: 5 } },
    { type: 'FETCH_WIDGETS_SUCCESS', payload: [{ id: 4, type: 'html' }] },
    { type: 'FETCH_WIDGETS_SUCCESS', payload: [{ id: 4, page: 'org' }, { id: 5 }] },
  ].reduce(widgets, initialWidgets);
  expect(state).toEqual({
    data: {
      list: [{ id: 4, type: 'html', page: 'org' }, { id: 5 }],
      byWidget: { 4: { title: 'A' } },
    },
    error: { byWidget: { 5: refusal } },
  });
});

test('the pages of a family follow each other, until one brings nothing new', () => {
  const page = (external_id: string) => ({
    type: 'FETCH_FAMILY_SPHERES_NO_FAMILY_SUCCESS',
    payload: { spheres: [{ external_id }], pagination: { total: 2 } },
    meta: { familyId: 'NO_FAMILY' },
  });
  expect([page('a'), page('b'), page('b')].reduce(families, initialFamilies).data).toEqual({
    NO_FAMILY: {
      spheres: [{ external_id: 'a' }, { external_id: 'b' }],
      pagination: { total: 2 },
      isComplete: true,
    },
  });
});

test('a file leaves the uploads when its own entry is made, not when all have been sent', () => {
  const files = [
    { id: 4, path: 'a' },
    { id: 5, path: 'b' },
  ];
  const started = box(initialBox, { type: 'POST_UPLOAD_BOX_RESOURCE_START', payload: files });
  expect(box(started, { type: 'POST_UPLOAD_BOX_RESOURCE_SUCCESS' })).toBe(started);
  const made = { type: 'POST_UPLOAD_BOX_RESOURCE_4_SUCCESS', meta: { fileId: 4 } };
  expect(box(started, made).uploadingFiles).toEqual([{ id: 5, path: 'b' }]);
});
