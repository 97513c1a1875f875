import { linkAt } from './link-at';

it.each([
  ['<a href="https://trevik.example/strike"><b>read more</b></a>', 'b', 'https://trevik.example/strike'],
  ['<span>http://trevik.example/a?x=1&amp;y=2</span>', 'span', 'http://trevik.example/a?x=1&y=2'],
  ['<span>httpd is down</span>', 'span', undefined],
  ['<p>https://trevik.example</p>', 'p', undefined],
  ['<a href="javascript:alert(1)">x</a>', 'a', undefined],
  ['<a href="intent://pay">x</a>', 'a', undefined],
])('a tap on %s leads to a web page or nowhere', (html, tapped, link) => {
  const text = new DOMParser().parseFromString(html, 'text/html');
  expect(linkAt(text.querySelector(tapped)!)).toBe(link);
});
