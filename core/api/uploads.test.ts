import { startPlatformStub } from './platformStub';
import { type UploadTarget, uploadAllFiles } from './uploads';

const platform = startPlatformStub();

const partsOf = (body: string) =>
  [...body.matchAll(/name="(\w+)"(?:; filename="(.+?)")?[\s\S]*?\r\n\r\n([\s\S]*?)\r\n--/g)].map(
    ([, name, filename, content]) => [name, filename ?? content],
  );

test('every file goes out at once, and the answers keep the order of the files', async () => {
  const second = Promise.withResolvers<void>();
  platform.answer = ({ body }, response) => {
    const name = body.includes('one.png') ? 'one' : 'two';
    const answer = JSON.stringify({ result: { url: name } });
    // The first file's answer comes last.
    if (name === 'one') second.promise.then(() => response.end(answer));
    else response.end(answer, second.resolve);
    return undefined;
  };
  const answers = await uploadAllFiles(
    '/upload/attachment',
    { externalId: 'abc' },
    [
      { filename: 'one.png', base64: btoa('1') },
      { filename: 'two.png', base64: btoa('2') },
    ],
    'token',
  );
  expect(answers.map((answer) => answer.json().result?.url)).toEqual(['one', 'two']);
  const { headers, url } = platform.received[0] ?? {};
  expect(url).toBe('/api/upload/attachment');
  expect(headers?.authorization).toBe('Bearer token');
  expect(headers?.['content-type']).toMatch(/^multipart\/form-data; ?boundary=/);
});

test.each<[UploadTarget, string[]]>([
  [{ truneId: 12, externalId: 'abc' }, ['sphere_id=abc', 'trune_id=12']],
  [{ org_id: 4 }, ['sphere_id=own', 'org_id=4']],
  [{ external_id: 'abc', orgId: 4, org_id: 5 }, ['sphere_id=abc', 'org_id=4']],
])('a file sent to %j says where it belongs', async (target, fields) => {
  platform.answer = () => ({ body: { error: { code: 1, message: 'too-big' } } });
  const file = { filename: 'a.txt', base64: btoa('hello'), external_id: 'own' };
  const [answer] = await uploadAllFiles('/upload/file', target, [file], 't');
  const parts = partsOf(platform.received[0]?.body ?? '').map((part) => part.join('='));
  expect(parts).toEqual([...fields, 'userfile=a.txt']);
  expect(platform.received[0]?.body).toContain('hello');
  expect(answer?.json().error?.message).toBe('too-big');
});
