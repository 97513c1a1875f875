/* Shows the locator's service points on its map, and has the app open the directions to one. */
window.showServicePoints = () => {
  const element = document.querySelector('.map');
  const pointOf = ({ dataset }) => ({ lat: Number(dataset.lat), lng: Number(dataset.lng) });
  const cards = [...document.querySelectorAll('.card')];
  const map = new google.maps.Map(element, { center: pointOf(cards[0]), zoom: 15 });
  for (const card of cards) {
    const marker = new google.maps.Marker({ map, position: pointOf(card), title: card.querySelector('h2').textContent });
    marker.addListener('click', () => card.scrollIntoView({ behavior: 'smooth', block: 'center' }));
    card.querySelector('button').addEventListener('click', () => {
      map.setCenter(pointOf(card));
      element.scrollIntoView({ behavior: 'smooth', block: 'center' });
    });
  }
};

addEventListener('click', (tap) => {
  const marker = new URLSearchParams(location.search).get('eventIdentifier');
  if (!marker || parent === window || !tap.target.matches('a')) return;
  tap.preventDefault();
  // On a phone the app has an origin of its own, and the way to a service point is no secret.
  parent.postMessage(marker + tap.target.href, '*');
});
