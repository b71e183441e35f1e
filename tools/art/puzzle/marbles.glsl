// Glass marbles on a table. rounds: 64
const int COUNT = 64;
const vec3 SUN = normalize(vec3(0.6, 0.75, -0.45));

// Middle and radius.
vec4 marble(int i) {
  float n = float(i), angle = 2.39996 * n, out_ = 0.58 * sqrt(n + 0.3);
  float radius = 0.36 + 0.13 * hash(n + 0.5);
  return vec4(out_ * cos(angle), radius, out_ * sin(angle) - 0.6, radius);
}

vec3 tint(float n) {
  return pow(0.5 + 0.48 * cos(2.0 * PI * (n + vec3(0.0, 0.36, 0.64))), vec3(1.6));
}

float hit(vec3 eye, vec3 ray, vec4 ball) {
  vec3 to = ball.xyz - eye;
  float along = dot(to, ray), apart = dot(to, to) - along * along;
  float room = ball.w * ball.w - apart;
  if (room < 0.0) return -1.0;
  float t = along - sqrt(room);
  return t > 0.001 ? t : -1.0;
}

float nearest(vec3 eye, vec3 ray, out int what) {
  float t = ray.y < 0.0 ? -eye.y / ray.y : 1e9;
  what = -1;
  for (int i = 0; i < COUNT; i++) {
    float here = hit(eye, ray, marble(i));
    if (here > 0.0 && here < t) { t = here; what = i; }
  }
  return t;
}

vec3 room(vec3 ray) {
  vec3 light = mix(vec3(0.3, 0.26, 0.26), vec3(0.25, 0.38, 0.6), smoothstep(0.0, 0.9, ray.y));
  vec2 pane = abs(ray.xz / max(ray.y, 0.01) - vec2(-0.7, -0.9));
  return light + vec3(4.0) * step(max(pane.x, pane.y), 0.62) * step(0.04, min(pane.x, pane.y));
}

vec3 cloth(vec3 p) {
  vec2 thread = 34.0 * p.xz;
  float weave = 0.75 + 0.25 * sin(thread.x * PI) * sin(thread.y * PI);
  vec2 q = turn(0.5) * p.xz * 1.1;
  vec2 stripe = abs(fract(q) - 0.5);
  vec3 base = mix(vec3(0.03, 0.06, 0.11), vec3(0.05, 0.16, 0.22), step(0.36, stripe.x) * 0.5 + step(0.36, stripe.y) * 0.5);
  base = mix(base, vec3(0.6, 0.42, 0.2), step(0.475, max(stripe.x, stripe.y)));
  return base * weave;
}

// The coloured band inside a glass marble, or what is painted through a solid one.
vec3 swirl(vec3 q, float n) {
  q.xy *= turn(7.0 * hash(n + 0.1));
  q.yz *= turn(7.0 * hash(n + 0.2));
  float wave = fbm(1.4 * q.xy + 2.0 * q.zz + 20.0 * hash(n), 4) + 0.8 * q.y;
  float hue = hash(n + 0.3);
  vec3 one = tint(hue), two = tint(hue + 0.18 + 0.3 * hash(n + 0.4));
  return mix(mix(one, two, smoothstep(0.4, 0.5, fract(2.2 * wave))), vec3(0.95), smoothstep(0.86, 0.9, fract(2.2 * wave)));
}

bool isBand(vec3 q, float n) {
  q.xy *= turn(7.0 * hash(n + 0.6));
  q.yz *= turn(7.0 * hash(n + 0.7));
  q.xz *= turn(2.6 * q.y);
  float r = length(q);
  return r < 0.8 && min(abs(q.x), abs(q.z)) < 0.085 * (1.0 - r);
}

vec3 picture(vec2 p) {
  vec3 eye = vec3(0.4, 5.6, 5.2);
  vec3 ray = rayFrom(eye, vec3(0, 0.1, -0.35), p, 2.5);
  vec3 focus = eye + ray * 7.4;
  float angle = 2.0 * PI * rnd(), r = 0.07 * sqrt(rnd());
  eye += r * vec3(cos(angle), 0, sin(angle));
  ray = normalize(focus - eye);

  vec3 light = vec3(0), left = vec3(1), most = vec3(9);
  for (int bounce = 0; bounce < 7; bounce++) {
    int what, ignored;
    float t = nearest(eye, ray, what);
    if (t > 1e8) return light + left * min(room(ray), most);
    vec3 at = eye + t * ray, normal = vec3(0, 1, 0), paint;
    if (what < 0) {
      paint = cloth(at);
    } else {
      vec4 ball = marble(what);
      float n = float(what) + 0.5;
      normal = (at - ball.xyz) / ball.w;
      float polish = 0.04 + 0.96 * pow(1.0 - max(dot(-ray, normal), 0.0), 5.0);
      if (rnd() < polish) {
        ray = reflect(ray, normal);
        eye = at + 0.002 * normal;
        continue;
      }
      if (hash(n + 0.9) < 0.62) {
        vec3 inside = refract(ray, normal, 0.67), q = normal;
        float way = -2.0 * dot(inside, normal), step_ = way / 40.0;
        bool isStopped = false;
        q += inside * step_ * rnd();
        for (int i = 0; i < 40 && !isStopped; i++) {
          q += inside * step_;
          isStopped = isBand(q, n);
        }
        vec3 exit = normal + inside * way;
        if (!isStopped) {
          left *= mix(vec3(1), tint(hash(n + 0.3) + 0.1), 0.16 * way);
          eye = ball.xyz + 1.004 * ball.w * exit;
          vec3 onward = refract(inside, -exit, 1.5);
          ray = dot(onward, onward) > 0.1 ? onward : exit;
          continue;
        }
        paint = 1.1 * swirl(0.6 * q, n);
      } else {
        paint = swirl(0.8 * normal, n);
      }
    }
    eye = at + 0.003 * normal;
    left *= min(paint, vec3(0.95));
    vec3 toSun = normalize(SUN + 0.04 * randomAround(vec3(0)));
    float facing = dot(normal, toSun);
    if (facing > 0.0) {
      nearest(eye, toSun, ignored);
      // Glass lets some of the sun through, most of it in the middle of its shadow.
      float glass = ignored >= 0 && hash(float(ignored) + 1.4) < 0.62 ? 0.35 : 0.0;
      vec3 through = ignored < 0 ? vec3(1) : glass * tint(hash(float(ignored) + 0.8) + 0.1) * 2.0;
      light += left * facing * through * vec3(3.0, 2.7, 2.3);
    }
    ray = randomAround(normal);
    // Rare bright rays on dull surfaces would only be specks.
    most = vec3(1);
  }
  return light;
}
